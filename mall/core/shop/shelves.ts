/**
 * What the mall sells, as it stands on its shelves. Each line is one step deeper than what it belongs to:
 *
 *   department | picture | its promise to the buyer
 *     aisle | picture
 *       shelf | picture
 *         goods | subtitle | things in the picture | price/old price | sold this month
 *           how it is sold: groups of choices, with what a choice adds to the price, and rules:
 *           `no 白色/XL` (never made), `sold out 黑色/M`, `stock 0`, `min 2`, `max 5` for a member, `coin 5` usable
 */
export const shelves = `
新鲜水果 | strawberry | 产地现采现发，冷链直达。收到坏果请在签收后24小时内拍照，按比例赔付。
  时令鲜果 | strawberry
    草莓蓝莓 | blueberries
      丹东红颜草莓 大果3斤装 当日现摘 顺丰空运 | 果径30mm以上 坏果包赔 | strawberry | 69.90/89.90 | 3261
        规格 3斤装 5斤装+39.90 礼盒4斤+58 ; sold out 礼盒4斤 ; max 5
      云南高山蓝莓 125g×6盒 | 脆甜爆汁 儿童爱吃 | blueberries | 59.90/79.00 | 1874
    柑橘橙柚 | tangerine
      四川爱媛38号果冻橙 新鲜现摘手剥橙子 整箱 | 皮薄多汁 插上吸管就能喝 | tangerine | 32.80/45.00 | 8620
        规格 5斤中果 9斤中果+22 9斤大果+32 ; coin 3
      安岳黄柠檬 一级果 12个装 | 泡水做菜都好用 | lemon | 15.90/22.00 | 2410
    苹果梨桃 | red-apple
      洛川红富士苹果 5斤 延安高原 脆甜多汁 | 海拔1100米 昼夜温差大 | red-apple+green-apple | 29.90/39.90 | 6532
        果径 75mm 80mm+6 85mm+12
      无锡阳山水蜜桃 8只礼盒装 | 软糯多汁 送礼体面 | peach | 88.00/118.00 | 932
      砀山酥梨 带箱10斤 | 润肺清甜 炖汤佳品 | pear | 26.90/35.00 | 1288
  热带水果 | mango
    芒果 | mango
      广西小台农芒果 5斤 树上熟 | 核小肉厚 无丝香甜 | mango | 25.80/36.00 | 4170
    菠萝凤梨 | pineapple
      海南金钻凤梨 2个装 免泡盐水 | 无眼凤梨 削皮即食 | pineapple | 35.90/49.00 | 1506
    椰子香蕉 | coconut
      泰国进口椰青 4只装 送开椰器 | 一口清甜椰子水 | coconut | 39.90/56.00 | 2047
      高州香蕉 自然熟 5斤 | 软糯香甜 不催熟 | banana | 16.80/23.80 | 3390
  瓜果葡萄 | grapes
    西瓜 | watermelon
      宁夏硒砂瓜 单果10斤以上 | 沙甜爽口 产地直发 | watermelon | 39.90/52.00 | 5218
    甜瓜蜜瓜 | melon
      新疆吐鲁番西州蜜瓜 2颗 | 含糖16度 脆爽如梨 | melon | 42.00/58.00 | 1175
    葡萄提子 | grapes
      阳光玫瑰晴王葡萄 2斤礼盒 无籽 | 淡淡玫瑰香 | grapes | 49.90/78.00 | 2860
        规格 2斤 4斤+42 ; sold out 4斤
蔬菜肉蛋 | leafy-green | 凌晨采收，清晨发车，每一批都有检测报告。收到后请尽快冷藏。
  新鲜蔬菜 | broccoli
    叶菜花菜 | leafy-green
      高原娃娃菜 6棵装 | 清甜脆嫩 涮锅必备 | leafy-green | 12.90/16.80 | 2231
      有机西兰花 2颗 约800g | 减脂餐好搭档 | broccoli | 13.80/19.90 | 3105
    瓜果茄椒 | tomato
      普罗旺斯西红柿 5斤 沙瓤自然熟 | 小时候的番茄味 | tomato | 32.90/45.00 | 7044
      水果黄瓜 3斤 现摘带花 | 一掰就断 清香多汁 | cucumber | 19.90/26.00 | 1693
    根茎薯芋 | potato
      山东蜜薯 烟薯25号 5斤 | 烤出蜜油 软糯流心 | roasted-sweet-potato | 22.90/29.90 | 5180
      沙地胡萝卜 5斤 | 榨汁炖肉都香甜 | carrot | 14.90/19.90 | 986
    菌菇 | brown-mushroom
      古田鲜香菇 500g×2 | 肉厚菇香 | brown-mushroom | 18.80/25.00 | 1420
  肉禽蛋 | cut-of-meat
    猪牛羊肉 | cut-of-meat
      内蒙古锡盟羊排 法式切片 净重2斤 | 草原散养 不膻不腻 | meat-on-bone | 128.00/168.00 | 764
        规格 2斤 4斤+118 ; max 4
      原切黑椒牛排 10片装 送煎锅酱料 | 整肉原切 不拼接 | cut-of-meat | 139.00/199.00 | 2953
        口味 黑椒 原味 菲力+30 ; 份量 10片 20片+110 ; no 菲力/20片 ; coin 10
    鸡鸭禽肉 | poultry-leg
      奥尔良鸡全腿 8只装 空气炸锅食材 | 免腌制 18分钟出炉 | poultry-leg | 45.90/59.00 | 3318
    鲜蛋 | egg
      林间散养土鸡蛋 40枚 无抗生素 | 破损包赔 | egg+nest-with-eggs | 49.90/65.00 | 9127
        数量 40枚 60枚+21 ; max 3
海鲜水产 | shrimp | 捕捞后即刻急冻或充氧打包，全程冷链；收货时如已化冻，请当场拒收，我们重发。
  鲜活水产 | crab
    虾类 | shrimp
      连江鲜活南美白对虾 净重3斤 | 到手仍蹦跳 死虾包赔 | shrimp | 98.00/128.00 | 1865
        规格 40-50只/斤 30-40只/斤+28
      波士顿龙虾 1只 约1.2斤 | 加拿大进口 鲜活到家 | lobster | 118.00/159.00 | 612
        stock 0
    蟹类 | crab
      阳澄湖大闸蟹礼券 公4两母3两 8只装 | 中秋送礼 提前预约 | crab | 298.00/498.00 | 2209
        规格 公3.5母2.5 公4母3+110 公4.5母3.5+260 ; sold out 公4.5母3.5 ; max 2 ; coin 20
    贝类 | oyster
      乳山生蚝 鲜活 5斤 带开蚝刀 | 个个饱满 清蒸碳烤 | oyster | 39.90/55.00 | 3472
  冷冻海产 | fish
    鱼类 | fish
      宁德大黄鱼 3条装 每条450g以上 | 三去处理 解冻即烹 | fish | 79.90/109.00 | 1530
      舟山带鱼段 中段4斤 | 东海野生 肉质细嫩 | fish+ice | 65.00/88.00 | 1102
    鱿鱼章鱼 | squid
      鲜冻鱿鱼须 净重3斤 铁板烧烤食材 | 免洗免切 | squid | 52.80/69.00 | 845
    丸滑火锅料 | oden
      福州手工鱼丸 包心 500g×3袋 | 三坊七巷老味道 | oden+fish-cake-with-swirl | 45.00/58.00 | 2734
粮油调味 | cooked-rice | 原产地直采，出厂日期均在三个月内。请置于阴凉干燥处，开封后尽快食用。
  米面杂粮 | cooked-rice
    大米 | cooked-rice
      五常稻花香大米 5kg 当季新米 真空锁鲜 | 核心产区 煮饭满屋香 | cooked-rice+sheaf-of-rice | 79.90/99.00 | 12460
        重量 5kg 10kg+72 25kg+298 ; sold out 25kg ; coin 5
      东北珍珠米 10kg 圆粒香米 家庭装 | 软糯回甘 煮粥也香 | sheaf-of-rice+cooked-rice | 59.90/75.00 | 7718
    面条面粉 | spaghetti
      陕西手工挂面 细面 1kg×3包 | 古法晾晒 久煮不烂 | steaming-bowl+chopsticks | 29.90/39.00 | 2046
        宽度 细面 宽面 龙须面 ; min 2
      意大利面套装 4人份 含番茄肉酱 | 8分钟一顿西餐 | spaghetti+tomato | 35.80/49.90 | 1811
    五谷杂粮 | beans
      十谷米杂粮礼盒 8罐装 | 独立小罐 防潮防虫 | beans+ear-of-corn+sheaf-of-rice | 68.00/98.00 | 934
      黄糯玉米棒 真空 10支 | 加热即食 | ear-of-corn | 29.90/42.00 | 4506
  油盐酱醋 | salt
    食用油 | olive
      特级初榨橄榄油 750ml×2 礼盒 | 冷榨酸度≤0.4% | olive+jar | 158.00/218.00 | 687
        max 6
      物理压榨花生油 5L 家用桶装 | 一级压榨 浓香 | peanuts+jar | 119.90/149.90 | 5324
    调味酱料 | hot-pepper
      贵州风味油辣椒酱 280g×3瓶 | 香辣下饭 | hot-pepper+jar | 29.70/36.00 | 6890
        口味 香辣 豆豉 牛肉+9
      天然竹盐 400g×5袋 | 未加碘 低钠 | salt | 15.50/20.00 | 1240
    南北干货 | chestnut
      秦岭椴木干香菇 250g | 肉厚菇香 一泡就开 | brown-mushroom+jar | 38.00/52.00 | 1087
      单瓣大蒜头 独头蒜 3斤 | 腌糖蒜首选 | garlic+onion | 19.90/26.90 | 733
休闲零食 | cookie | 临期不发，保证剩余保质期在三分之二以上。拆封后请密封保存。
  糕点饼干 | cupcake
    饼干曲奇 | cookie
      丹麦风味黄油曲奇 908g 铁盒装 | 下午茶 伴手礼 | cookie+butter | 56.90/79.00 | 3845
    面包蛋糕 | croissant
      全麦吐司面包 无蔗糖 1kg整箱 | 早餐代餐 粗粮饱腹 | bread+butter | 23.90/32.90 | 15230
        口味 全麦 黑麦+2 紫薯+3
      牛角可颂 短保 12只 | 酥到掉渣 | croissant | 32.90/45.00 | 2788
      芋泥麻薯纸杯蛋糕 10枚 | 办公室分享装 | cupcake+birthday-cake | 36.80/48.00 | 1206
    中式糕点 | moon-cake
      广式双黄白莲蓉月饼礼盒 8饼 720g | 团圆佳节 企业可定制 | moon-cake+teapot | 168.00/238.00 | 4210
        口味 双黄莲蓉 五仁 流心奶黄+20 ; sold out 流心奶黄 ; coin 15
  坚果糖巧 | peanuts
    坚果炒货 | peanuts
      每日坚果 混合果仁 30包 750g | 一天一包 独立锁鲜 | peanuts+chestnut | 89.90/139.00 | 10873
      迁西板栗仁 100g×6袋 | 开袋即食 软糯香甜 | chestnut | 29.90/45.00 | 3370
    巧克力 | chocolate-bar
      72%黑巧克力排块 100g×4 | 纯可可脂 微苦回甘 | chocolate-bar | 59.00/76.00 | 1942
        可可 58% 72% 85%+4 100%+9 ; sold out 100%
    糖果果冻 | candy
      手工麦芽棒棒糖 50支 年货婚庆喜糖 | 8种水果味 | lollipop+candy | 25.80/35.00 | 2115
  方便速食 | dumpling
    水饺馄饨 | dumpling
      手工三鲜虾仁水饺 480g×4袋 | 一口一只大虾仁 | dumpling | 79.60/99.00 | 2651
        馅料 三鲜虾仁 玉米虾仁 黑虎虾+16
    方便粉面 | steaming-bowl
      柳州螺蛳粉 330g×5袋 加臭加辣 | 料包十足 酸爽过瘾 | steaming-bowl+hot-pepper | 49.90/65.00 | 11290
    自热饭团 | rice-ball
      日式三角饭团 6只装 微波1分钟 | 金枪鱼 照烧鸡 混合口味 | rice-ball+sushi | 39.90/52.00 | 987
酒水茶饮 | teapot | 正品保证，支持溯源查询。未成年人请勿饮酒。
  中国茗茶 | teacup-without-handle
    绿茶白茶 | teacup-without-handle
      福鼎白茶 2019年老寿眉 350g茶饼 | 枣香药香 越陈越醇 | teacup-without-handle+leaf-fluttering-in-wind | 198.00/328.00 | 876
      明前西湖龙井 一级 250g 礼盒 | 豆香馥郁 限量春茶 | teacup-without-handle+seedling | 268.00/398.00 | 1043
        等级 一级 特级+220 ; max 4
    红茶乌龙 | teapot
      武夷山正山小种红茶 500g 罐装 | 桂圆香 冷泡也好喝 | teapot+teacup-without-handle | 128.00/188.00 | 2360
    花草茶 | blossom
      胎菊枸杞决明子茶 30小包 | 熬夜人的保温杯 | blossom+hot-beverage | 35.90/49.90 | 4527
  乳品饮料 | glass-of-milk
    牛奶酸奶 | glass-of-milk
      高钙纯牛奶 250ml×24盒 整箱 | 每100ml含3.6g乳蛋白 | glass-of-milk+cow | 65.90/79.90 | 18650
        数量 24盒 48盒+60 ; max 10 ; coin 4
    果汁奶茶 | beverage-box
      NFC鲜榨橙汁 300ml×10瓶 | 0添加 冷藏更好喝 | beverage-box+tangerine | 69.00/89.00 | 1524
      手作珍珠奶茶 12杯 冲泡装 | 黑糖波波 Q弹 | bubble-tea | 58.80/78.00 | 3011
    咖啡 | hot-beverage
      云南小粒咖啡 挂耳 10g×20包 | 中度烘焙 坚果焦糖 | hot-beverage+beans | 59.90/88.00 | 2697
        烘焙 浅烘 中烘 深烘
  酒类 | wine-glass
    白酒黄酒 | sake
      绍兴花雕酒 十年陈 500ml×2 | 温一壶江南 | sake+amphora | 96.00/128.00 | 716
    葡萄酒 | wine-glass
      宁夏贺兰山干红葡萄酒 750ml×6 整箱 | 橡木桶陈酿12个月 | wine-glass+grapes | 298.00/468.00 | 1189
        数量 6支 12支+280 ; coin 20
    啤酒 | beer-mug
      精酿小麦白啤 500ml×12罐 | 柑橘香 泡沫绵密 | beer-mug | 79.00/108.00 | 2843
居家日用 | roll-of-paper | 七天无理由退换，运费险已含。大件送货上门。
  纸品清洁 | roll-of-paper
    抽纸卷纸 | roll-of-paper
      原生木浆抽纸 40包 整箱 加厚4层 | 婴儿可用 不掉屑 | roll-of-paper | 49.90/69.90 | 23480
        数量 40包 60包+23 ; max 5
    衣物清洁 | basket
      薰衣草香氛洗衣液 3kg×2瓶 | 深层去渍 72小时留香 | lotion-bottle+t-shirt | 55.90/79.00 | 6741
        香型 薰衣草 樱花 无香
    家务工具 | broom
      免手洗平板拖把 送6块布 | 360°旋转 贴墙清洁 | broom+bucket | 69.90/99.00 | 3190
      魔力海绵擦 20片 | 不用清洁剂 轻轻一擦 | sponge+soap | 12.90/19.90 | 8036
  家纺家饰 | bed
    床品被枕 | bed
      60支长绒棉四件套 裸睡级 | 亲肤柔滑 不起球 | bed | 299.00/499.00 | 1357
        颜色 云雾灰 奶油白 豆沙粉 ; 尺寸 1.5m床 1.8m床+30 2.0m床+60 ; no 豆沙粉/2.0m床 ; sold out 奶油白/1.8m床 ; coin 20
    灯具 | light-bulb
      护眼台灯 无频闪 三档色温 | 学生书桌 USB充电 | light-bulb+books | 89.00/139.00 | 2214
    绿植香薰 | potted-plant
      龟背竹盆栽 带陶瓷盆 高60cm | 净化空气 好养活 | potted-plant | 45.90/68.00 | 1642
      雪松大豆蜡香薰蜡烛 200g | 燃烧45小时 | candle+evergreen-tree | 58.00/88.00 | 1029
  收纳雨具 | umbrella
    收纳 | package
      加厚纸质收纳箱 5个装 | 搬家换季好帮手 | package | 39.90/55.00 | 2476
    雨伞雨衣 | umbrella
      全自动晴雨两用伞 黑胶防晒 | 10骨抗风 一键开收 | umbrella+closed-umbrella | 49.90/79.00 | 5583
        颜色 藏青 酒红 墨绿 米白 ; sold out 墨绿
    五金工具 | toolbox
      家用工具箱 48件套 | 螺丝刀 扳手 卷尺 | toolbox+hammer+screwdriver | 99.00/148.00 | 1180
厨房用品 | cooking | 食品接触材料均经检测。七天无理由退换，使用后不支持退货。
  锅具刀具 | cooking
    炒锅煎锅 | cooking
      麦饭石不粘平底锅 28cm 电磁炉通用 | 少油烟 轻松翻面 | cooking+egg | 99.00/159.00 | 4386
        尺寸 28cm 30cm+20 32cm+35 ; 锅盖 不带盖 带盖+25 ; no 32cm/带盖
    汤锅砂锅 | pot-of-food
      耐高温陶瓷砂锅 3.5L 煲汤煮粥 | 干烧不裂 | pot-of-food | 79.90/119.00 | 1934
      鸳鸯火锅 304不锈钢 30cm | 一锅两味 | shallow-pan-of-food+hot-pepper | 88.00/128.00 | 1251
    刀具砧板 | kitchen-knife
      锻打切片刀 家用菜刀 | 60道锻打 锋利省力 | kitchen-knife+carrot | 129.00/199.00 | 1608
  餐具水杯 | chopsticks
    碗碟 | bowl-with-spoon
      景德镇釉下彩碗碟 18头套装 | 微波炉可用 | bowl-with-spoon+fork-and-knife-with-plate | 168.00/258.00 | 823
    筷勺刀叉 | chopsticks
      鸡翅木筷子 10双 无漆无蜡 | 一人一色 | chopsticks+spoon | 25.90/39.00 | 3927
    水杯茶具 | cup-with-straw
      大容量吸管杯 1L 便携运动水杯 | 刻度提醒喝水 | cup-with-straw | 39.90/59.00 | 6605
        颜色 薄荷绿 樱花粉 渐变紫+5 ; sold out 樱花粉
      手绘青花盖碗茶具 一壶六杯 | 送礼自用 | teapot+teacup-without-handle | 138.00/218.00 | 588
个护美妆 | lotion-bottle | 品牌授权，支持专柜验货。拆封后如过敏，凭诊断证明全额退款。
  洗漱护理 | toothbrush
    口腔护理 | toothbrush
      声波电动牙刷 5档 续航90天 | 送4支刷头 | toothbrush+tooth | 129.00/239.00 | 4762
        颜色 珍珠白 樱花粉 曜石黑 ; sold out 曜石黑 ; coin 10
    沐浴洗发 | soap
      山羊奶手工皂 100g×4块 | 温和滋润 敏感肌可用 | soap+bubbles | 39.90/59.00 | 2389
      氨基酸洗发水 500ml 控油蓬松 | 三天不塌 | lotion-bottle+shower | 59.90/89.00 | 7150
    剃须梳理 | razor
      五层刀片手动剃须刀 1刀架6刀头 | 顺滑不刮伤 | razor | 69.00/99.00 | 1476
  美容彩妆 | lipstick
    面部护肤 | lotion-bottle
      玻尿酸保湿精华乳 120ml | 敷后不粘腻 | lotion-bottle+droplet | 118.00/198.00 | 2905
    彩妆 | lipstick
      丝绒哑光口红 显白不拔干 | 黄皮友好 | lipstick+mirror | 79.00/129.00 | 5311
        色号 豆沙 正红 枫叶 奶茶 梅子 ; sold out 枫叶
    美甲 | nail-polish
      水性可剥指甲油 6瓶套装 | 无刺鼻味 孕妇儿童可用 | nail-polish | 49.90/79.00 | 1122
母婴玩具 | teddy-bear | 通过国家强制认证，材质安全可咬。玩具类非质量问题拆封不退。
  喂养用品 | baby-bottle
    奶瓶水杯 | baby-bottle
      宽口径防胀气奶瓶 240ml PPSU | 耐摔耐高温 | baby-bottle | 89.00/129.00 | 3064
        容量 240ml 330ml+12
    辅食 | bowl-with-spoon
      婴幼儿原味米糊 6月龄+ 225g×3罐 | 高铁 无添加糖 | bowl-with-spoon+sheaf-of-rice | 98.00/126.00 | 1385
    洗护 | bathtub
      婴儿折叠浴盆 可坐躺 感温 | 0-6岁都能用 | bathtub+bubbles | 109.00/169.00 | 947
  益智玩具 | puzzle-piece
    毛绒公仔 | teddy-bear
      抱抱小熊毛绒公仔 60cm | 可机洗 生日礼物 | teddy-bear | 59.90/99.00 | 4018
        尺寸 60cm 80cm+30 100cm+79
    积木拼图 | puzzle-piece
      木质中国地图拼图 磁性 | 边玩边认省份 | puzzle-piece+world-map | 46.00/69.00 | 1766
    户外玩具 | kite
      潍坊风筝 儿童卡通 带300米线轮 | 微风易飞 | kite | 29.90/45.00 | 2633
      儿童滑板车 三轮闪光 可折叠 | 2-10岁 高度四档 | kick-scooter | 159.00/269.00 | 1490
        颜色 天蓝 粉色 ; max 2
数码配件 | headphone | 全国联保一年，七天无理由退货，三十天质量问题换新。
  影音设备 | headphone
    耳机 | headphone
      头戴式主动降噪蓝牙耳机 续航60小时 | 通勤自习 一键安静 | headphone | 299.00/459.00 | 5240
        颜色 曜石黑 云母白 雾霾蓝+20 ; sold out 雾霾蓝 ; max 2 ; coin 20
    音箱麦克风 | radio
      复古蓝牙小音箱 收音机 | 木纹外壳 露营氛围 | radio+musical-notes | 128.00/198.00 | 1317
      直播K歌麦克风 声卡一体 | 手机即插即用 | studio-microphone | 159.00/229.00 | 908
    相机摄影 | camera
      儿童即拍即印相机 高清双镜头 | 送32G卡和相纸 | camera | 239.00/329.00 | 1153
  手机电脑 | mobile-phone
    充电续航 | battery
      65W氮化镓充电器 三口快充 | 手机平板笔记本都能充 | electric-plug+mobile-phone | 99.00/149.00 | 8871
        套餐 单头 带1米线+15 带2米线+22
      20000毫安移动电源 可上飞机 | 22.5W双向快充 | battery+mobile-phone | 109.00/159.00 | 6320
    键盘鼠标 | keyboard
      静音无线键鼠套装 | 办公不吵人 | keyboard+computer-mouse | 89.00/139.00 | 2740
        颜色 奶油白 石墨灰 ; 接口 USB 蓝牙双模+30 ; no 石墨灰/蓝牙双模
    智能手表 | watch
      运动智能手表 心率血氧 14天续航 | 100+运动模式 | watch | 369.00/599.00 | 3486
        颜色 经典黑 星光银 ; 表带 硅胶 真皮+60 ; sold out 星光银/真皮 ; coin 30
服饰鞋包 | t-shirt | 支持七天无理由退换，附赠运费险。尺码拿不准，请咨询客服。
  男装女装 | t-shirt
    T恤 | t-shirt
      260g重磅纯棉短袖T恤 男女同款 不透不变形 | 水洗十次仍有型 | t-shirt | 59.00/99.00 | 14260
        颜色 白色 黑色 雾蓝 ; 尺码 M L XL 2XL+6 ; no 雾蓝/2XL ; sold out 黑色/M ; coin 5
    裙装 | dress
      法式收腰连衣裙 碎花雪纺 | 显瘦遮肉 度假通勤 | dress | 169.00/299.00 | 2971
        颜色 雾蓝 杏色 ; 尺码 S M L ; sold out 杏色/S
    外套 | coat
      三合一户外冲锋衣 防风防水 | 可拆卸抓绒内胆 | coat | 329.00/599.00 | 3625
        颜色 沙漠黄 岩石灰 ; 尺码 M L XL 2XL+10 3XL+20 ; no 沙漠黄/3XL ; max 3
    裤装 | jeans
      高腰直筒牛仔裤 弹力显高 | 四季可穿 | jeans | 119.00/189.00 | 5872
        尺码 26 27 28 29 30 31 ; sold out 27
  鞋靴箱包 | running-shoe
    运动鞋 | running-shoe
      轻弹缓震跑步鞋 透气网面 | 单只仅220g | running-shoe | 239.00/399.00 | 4193
        颜色 海军蓝 荧光黄+10 ; 尺码 38 39 40 41 42 43 44 ; no 荧光黄/44 ; sold out 海军蓝/42 ; coin 15
    皮鞋高跟鞋 | high-heeled-shoe
      真皮细跟高跟鞋 6cm 不磨脚 | 通勤婚礼都合适 | high-heeled-shoe | 259.00/429.00 | 867
        尺码 35 36 37 38 39 ; sold out 35
    箱包 | luggage
      大容量双肩书包 减负护脊 | 15.6寸电脑隔层 | backpack | 139.00/219.00 | 3340
      铝框拉杆箱 静音万向轮 20寸登机箱 | 抗摔耐磨 TSA密码锁 | luggage | 289.00/499.00 | 1988
        尺寸 20寸 24寸+50 28寸+110
  服饰配件 | scarf
    帽子围巾 | billed-cap
      纯羊毛围巾 加厚保暖 礼盒装 | 冬天的第一份礼物 | scarf | 99.00/169.00 | 1245
      软顶棒球帽 深款显脸小 | 可调节 男女同款 | billed-cap | 39.90/69.00 | 4610
    袜子 | socks
      精梳棉中筒袜 10双 抗菌防臭 | 不勒脚踝 | socks | 35.90/49.90 | 9814
    眼镜 | sunglasses
      偏光太阳镜 开车防眩光 | UV400 轻至18g | sunglasses | 89.00/169.00 | 1569
手机通讯 | mobile-phone | 全国联保一年，七天无理由退货。激活后只能凭检测报告退换。
  智能手机 | mobile-phone
    5G手机 | mobile-phone
      云桥X5 全网通5G手机 双卡双待 大屏长续航 | 官方正品 当天发货 | mobile-phone | 2999.00/3499.00 | 2387
        颜色 星河银 星河蓝 星河灰 ; 版本 12GB+256GB 12GB+512GB+400 16GB+512GB+700 ; 套餐 官方标配 官方标配+120W快充+碎屏险一年+199 官方标配+120W快充+碎屏险两年+299 ; sold out 星河银 ; sold out 16GB+512GB ; sold out 星河蓝/12GB+256GB ; sold out 星河蓝/官方标配 ; sold out 星河灰/12GB+512GB
`
