/*
 * Fills an order page from a content column and looks up numeric pay codes by product or by
 * channel. A reply to InitPage goes through Take, which sorts the column's groups by name and
 * hands them to TakeButtons or TakePictures. DSMgr::GetDS searches the buttons left there, so it
 * finds nothing until a page has been taken. ChannelDSConfig stands apart and answers from its own
 * JSON rows.
 */
#include "app/order/DSMgr.h"

#include <algorithm>
#include <charconv>

#include "app/core/DateTime.h"
#include "app/core/GlobalConfig.h"
#include "app/core/StringHelper.h"
#include "app/data/Numbers.h"
#include "app/net/WebMgr.h"
#include "app/order/OrderConfig.h"

namespace app {

// "订购类型（common）": the kind of the group, and the channels that it serves.
static std::vector<std::string> piecesOf(std::string name) {
  // Full-width and closing brackets all become "(", so one Split serves either style:
  // "订购类型（common）" turns into "订购类型(common(", whose first two pieces are "订购类型" and "common".
  for (const std::string_view bracket : {"（", "）", ")"})
    for (size_t at; (at = name.find(bracket)) != name.npos;) name.replace(at, bracket.size(), "(");
  std::vector<std::string> pieces = StringHelper::Split(name, '(');
  for (std::string& piece : pieces) piece = std::string(trimmed(piece));
  return pieces;
}

void DSMgr::InitPage(ChannelEnum channel, const std::string& pageCode, Handler<bool> callback) {
  WebMgr::UnitColumnGet({{}, GlobalConfig::Instance()->appCode(), pageCode},
                        [=](const UnitColumnResponse& reply) { callback(Instance()->Take(channel, reply)); });
}

bool DSMgr::Take(ChannelEnum channel, const UnitColumnResponse& reply) {
  if (reply.code) return false;
  // Kept even when the column turns out to be outside its time; the buttons and pictures then stay
  // as they were.
  unitResponse = reply;
  if (!DateTimeTool::BetweenDateTime(reply.data.onlineDate, reply.data.offlineDate)) return false;
  orderPanelBgImgUrl = pictureUrl(jsonOf(reply.data.imageUrl)["img0"]);
  for (const UnitColumnGroup& group : reply.data.groups) {
    const std::vector<std::string> name = piecesOf(group.name);
    if (!name.empty() && name[0] == "订购相关图片") TakePictures(group);
    if (name.size() < 2 || name[0] != "订购类型") continue;
    orderPanelBgImgUrl = pictureUrl(jsonOf(group.imageUrl)["img0"]);
    // The channel's name may stand anywhere in the bracket, so one group can serve several
    // channels. If several groups match, the last one stands, because TakeButtons clears the list
    // first.
    if (StringHelper::Lower(name[1]) == "common" || name[1].find(nameOf(channel)) != std::string::npos)
      TakeButtons(group);
  }
  return true;
}

void DSMgr::TakeButtons(const UnitColumnGroup& group) {
  constexpr size_t termsOfAButton = 4;
  orderBtnsConfigs.clear();
  for (const UnitColumnMaterials& material : group.materials) {
    const std::vector<std::string> terms = StringHelper::Split(material.text, '@');
    // "20@30@289@p1" gives price_ordered 20, price_normal 30, dsCode 289 and productId p1. A text
    // with fewer than four terms gives no button.
    if (terms.size() < termsOfAButton) continue;
    const Value pictures = jsonOf(material.imageUrl);
    orderBtnsConfigs.push_back({material.name, terms[0], terms[1], terms[2], terms[3], pictureUrl(pictures["img0"]),
                                pictureUrl(pictures["img1"]), pictureUrl(pictures["img2"]),
                                pictureUrl(pictures["img3"])});
  }
}

void DSMgr::TakePictures(const UnitColumnGroup& group) {
  exp_btns_dic.clear();
  for (const UnitColumnMaterials& material : group.materials) {
    const Value pictures = jsonOf(material.imageUrl);
    exp_btns_dic[material.name] = {material.name, pictureUrl(pictures["img0"]), pictureUrl(pictures["img1"])};
  }
}

int DSMgr::GetDS(const std::string& productId) const {
  const auto button = std::ranges::find(orderBtnsConfigs, productId, &OrderPayBtnConfig::productId);
  if (button == orderBtnsConfigs.end()) return -1;
  int code = -1;
  const char* end = button->dsCode.data() + button->dsCode.size();
  // The whole text must be a number: "289" gives 289, but "289a" stops before the end and gives
  // -1. An empty or overflowing text leaves code at -1.
  return std::from_chars(button->dsCode.data(), end, code).ptr == end ? code : -1;
}

std::vector<int> ChannelDSConfig::CodesOf(ChannelEnum channel, std::vector<int> ChannelDS::*list) const {
  const auto row = std::ranges::find(jsonList, nameOf(channel), &ChannelDS::channel);
  // A channel without a row, or with an empty list, gets these codes, whichever of the two lists
  // was asked for.
  if (row == jsonList.end() || (*row.*list).empty()) return {289, 290, 291, 292, 347, 292, 292};
  return *row.*list;
}
std::vector<int> ChannelDSConfig::GetDS(ChannelEnum channel) const {
  const std::vector<int> codes = CodesOf(channel, &ChannelDS::ds);
  Log::Debug(nameOf(channel) + ", GetDS:");
  for (const int code : codes) Log::Debug(std::to_string(code));
  return codes;
}
std::vector<int> ChannelDSConfig::GetDSFree(ChannelEnum channel) const {
  Log::Debug(nameOf(channel) + ", GetDSFree:");
  return CodesOf(channel, &ChannelDS::dsfree);
}

}  // namespace app
