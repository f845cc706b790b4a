/** The routes that buy F points. This client has named them, so the README lists them for the server. */
export const purchaseRoutes = {
  page: 'f_shop.buy_f_point_page',
  preview: 'f_shop.buy_f_point_info',
  submit: 'f_shop.buy_f_point_submit',
  records: 'f_shop.buy_f_point_log',
}
