-- The privacy centre: one window at a time, each with one thing to do and a sentence on what follows from it.
local page = include "parentPage"

local function window(name, class, title, parts)
  return node { name, fill = true, off = true, run = { [class] = {} }, page.heading(title), parts }
end
local function says(text, y, name) return page.text { name, text = text, font = 30, left = -420, wrap = 840, y = y } end
local function menu(y, items)
  return grid { "MenuItems", y = y, columns = 2, gap = 24, gapy = 20, each(items, function(one)
    return page.item { one[1], text = one[2], art = one[3] }
  end) }
end
local function action(name, text, x, color) return button { name, text = text, w = 300, x = x, y = -250, color = color } end
local function verdict(kind, mood, text)
  return { node { pic = friend(kind, 200, { mood = mood, arms = mood == "smile" and "wave" or "down" }), y = 100 },
    label { "Reason", text = text, font = 30, wrap = 800, y = -90 } }
end
local function fact(name, i) return page.text { name, text = " ", left = -170, y = 220 - i * 62 } end
local function switch(c, x, sign)
  return picture(120, 64, rect(0, 0, 120, 64, 32, down(deep(c, .18), c)) .. circle(x, 31, 27, "#FFFFFF", drop(4, 4, .35))
    .. icon(sign, x, 31, 30, c), { pad = 8 })
end
local permissions = scroll { "list", w = 920, h = 420, y = -110 }
permissions[1] = node { "MenuItems", w = 920, h = 420, run = { Column = { fit = true, gap = 16, top = 16, bottom = 16 } } }

local single = window("SingleAuthMgrWindow", "SingleAuthMgrWindow", "权限设置", {
  node { "MenuItems", y = 110, panel { "Auth", w = 860, h = 120, r = 34, color = "cloud",
    page.text { "SubTitle", text = "权限", style = "head", font = 32, left = -396, y = 3 },
    node { "SwitchBtn", x = 330, y = 3, pic = switch("#B9B2D3", 32, "minus"), button = true, touch = 96, focus(120, 64, 32) } } },
  says(" ", -30, "TipsText") })
single.run.SingleAuthMgrWindow = { authSprite = switch("leaf", 88, "check") }

return page.frame { back = "BackBtn", w = 960, run = { LawPrivacyPanel = {} }, node { "Window", fill = true,
  window("MainWindow", "PrivacyMainWindow", "隐私中心", {
    says("孩子的资料和学习记录只保存在这台设备和运行服务的设备上。", 160),
    menu(-100, { { "PersonalInfoMgr", "个人信息管理", "identification-card" }, { "AuthMgr", "权限管理", "key" },
      { "PersonalInfoPolicy", "隐私协议", "shield" }, { "UserServiceAggrement", "服务协议", "page-facing-up" },
      { "ChildPrivacy", "儿童隐私保护指引", "child" }, { "Invoice", "开具发票", "receipt" } }) }),
  window("PersonalInfoMgrWindow", "PersonalInfoMgrWindow", "个人信息管理", {
    says("应用保存孩子的资料、成绩、奖品、金币和使用记录，\n绑定或购买后还有账号、订单和收货地址。详见“隐私协议”。", 140),
    menu(-100, { { "Visit", "查看个人信息", "magnifying-glass-tilted-left" }, { "Download", "下载基本资料", "inbox-tray" },
      { "Admin", "修改或删除", "pencil" }, { "Logout", "注销账号", "door" } }) }),
  window("VisitUserInfoWindow", "VisitUserInfoWindow", "查看个人信息", {
    says("在地图上点开一个单元，就能看到它的成绩。\n开通会员后，“学习记录”里还有所有单元的汇总。", 140),
    menu(-20, { { "AccountInfo", "基本资料", "identification-card" }, { "LearningRecord", "学习记录", "chart-increasing" } }) }),
  window("DownloadUserInfoWindow", "DownloadUserInfoWindow", "下载基本资料", {
    avatar { own = true, size = 180, x = -320, y = 40 },
    node { "UserInfo", each({ "Name", "Sex", "Old", "LearnDays", "Brain" }, fact) },
    label { text = "这一页会存成一张图片，放进相册。", style = "note", y = -166 },
    action("DownloadBtn", "保存图片", 0, "leaf") }),
  window("AdminUserInfoWindow", "AdminUserInfoWindow", "修改或删除", {
    says("昵称、性别、生日和头像可以随时修改。", 140),
    menu(-20, { { "Modify", "修改资料", "pencil" }, { "Delete", "删除个人信息", "wastebasket" } }) }),
  window("DeleteUserInfoWindow", "DeleteUserInfoWindow", "删除个人信息", {
    verdict("pear", "smile", "个人信息不能单独删除，这一页也不会删除任何内容。\n要删除孩子的全部资料和记录，请注销账号。"),
    action("SureBtn", "知道了", -170, "white"), action("LogoutBtn", "去注销账号", 170, "sky") }),
  window("LogoutUserInfoWindow", "LogoutUserInfoWindow", "注销账号", {
    node { pic = "warning", size = 110, y = 150 },
    says("注销后，会删除这个账号的资料、头像照片、成绩、奖品、金币、订单、收货地址和绑定关系，<b>无法恢复</b>。\n"
      .. "已经存进相册的图片不会删除。每次玩多久等设置跟着孩子走，下一个孩子要重新设置。\n会员有效期内不能注销。", -40),
    action("SureBtn", "确定注销", -170, "white"), action("CancleBtn", "不注销", 170, "leaf"),
    page.waiting("Loading", "正在注销…") }),
  window("LogoutSuccessWindow", "LogoutSuccessWindow", "账号已注销", {
    verdict("orange", "smile", "这个账号的资料和记录已经删除。\n欢迎随时回来，从头开始。"), action("BackBtn", "好的", 0, "leaf") }),
  window("LogoutFaildWindow", "LogoutFaildWindow", "注销没有完成", {
    verdict("blueberry", "wow", " "), action("DownloadBtn", "返回", 0, "sky") }),
  window("AuthMgrWindow", "AuthMgrWindow", "权限管理", {
    says("不授权也可以学习，只是相应的功能不能使用。", 160), permissions,
    page.item { "Item", text = "权限", art = "key", w = 840, off = true } }),
  single } }
