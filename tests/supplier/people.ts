/**
 * Gives the mobile numbers by which the supplier tests log in.
 */
export const supplier = '13800000230'
export const clerk = '13800000231'
export const holder = '13800000232'
export const applicant = '13800000233'
