// What the operators tell parents: how to reach them, answers to common questions, and what other families say.
#include <algorithm>
#include <regex>

#include "app/content/PageManager.h"
#include "app/data/Numbers.h"
#include "app/data/WhileAlive.h"
#include "app/net/QEMBOParseHelper.h"
#include "app/net/WebMgr.h"

namespace app {

using Materials = std::vector<PageDetailResponseMaterial>;

// Hands the materials of the reply to loaded as a reference, so a handler that needs them later
// must copy them.
static void load(const PageDetailsRequest& column, Handler<const Materials&> loaded) {
  WebMgr::GetPageDetails(column,
                         [loaded](const PageDetailsResponse& reply) { loaded(QEMBOParseHelper::MaterialsOf(reply)); });
}

// "question3" and "answer3" belong together, whichever comes first.
static std::vector<QEMBOQuestionInfo> questionsOf(const Value& extra) {
  constexpr std::string_view asks = "question";
  std::vector<QEMBOQuestionInfo> questions;
  for (const auto& [key, value] : extra.members()) {
    if (!key.starts_with(asks)) continue;
    // "question12" leaves "12", which picks "answer12". Looking the answer up by name makes the
    // order of the keys in the material irrelevant.
    const std::string number = key.substr(asks.size());
    const Value& answer = extra["answer" + number];
    const int order = numberOr(number, 0);
    // A key such as "questionImg" has no number, gets 0 and is dropped, and so is a question whose
    // answer is absent.
    if (order > 0 && answer) questions.push_back({order, asText(value), asText(answer)});
  }
  // Sorting by number puts 2 before 10, which the text of the keys would not. Equal numbers, as
  // from "question3" and "question03", keep their order.
  std::ranges::stable_sort(questions, {}, &QEMBOQuestionInfo::order);
  return questions;
}

static QEMBOKeFuInfo serviceOf(const PageDetailResponseMaterial& material) {
  const Value extra = jsonOf(material.extra);
  // An empty picture name stays an empty address; the prefix alone would look like a picture to
  // load.
  const std::string picture = material.Image0Url();
  return {.gzhName = asText(extra["gzh_name"]),
          .phone = asText(extra["phone"]),
          .qq = asText(extra["qqGroup"]),
          .wx = asText(extra["wxGroup"]),
          .reportPhone = asText(extra["reportPhone"]),
          .questionImgUrl = picture.empty() ? "" : WebMgr::imageUrlPrefix + picture,
          .questions = questionsOf(extra)};
}

// The last material of the column counts, and a reply without materials empties what was known
// before. The member is set before complete runs, as the handler gets a reference to it. The
// handler writes to this manager, hence whileAlive.
void PageManager::GetKefuInfo(const std::string& userId, Handler<const QEMBOKeFuInfo&> complete) {
  const auto take = [this, complete](const Materials& materials) {
    m_keFuInfo = materials.empty() ? QEMBOKeFuInfo() : serviceOf(materials.back());
    complete(m_keFuInfo);
  };
  load(detailsWithExtra(userId, "QB_KeFu_Column"), whileAlive(this, take));
}

// Out of "title（remark）：number（remark）". A text without that colon is taken for the number itself.
static std::string bareNumber(std::string text) {
  const std::string colon = "：";
  // Wide brackets take several bytes each, which a byte-wise character class cannot hold, so they
  // become ASCII first and a single pattern removes the remarks.
  text = std::regex_replace(text, std::regex("（"), "(");
  text = std::regex_replace(text, std::regex("）"), ")");
  text = std::regex_replace(text, std::regex(R"(\([^\(]*\))"), "");
  // "电话（白天）：123（免费）" is by now "电话：123", and this leaves "123". The colon too has several bytes,
  // hence its size. The last step cuts at a second colon, if there is one, and trims the blanks.
  if (const size_t at = text.find(colon); at != text.npos) text.erase(0, at + colon.size());
  return std::regex_replace(text.substr(0, text.find(colon)), std::regex(R"(^\s+|\s+$)"), "");
}

void PageManager::GetKefuPhone(const std::string& userId, Handler<const std::string&> complete) {
  // With a number already loaded, complete runs before this method returns and no request is made.
  // An empty number is asked for anew.
  if (!m_keFuInfo.phone.empty()) return complete(bareNumber(m_keFuInfo.phone));
  GetKefuInfo(userId, [complete](const QEMBOKeFuInfo& info) { complete(bareNumber(info.phone)); });
}

void PageManager::GetFeeBackList(const std::string& userId, Handler<const std::vector<std::string>&> complete) {
  // The values of all members are joined in the order of the materials, whatever their keys.
  // Without materials complete still gets an empty list. Nothing here touches the manager, so its
  // life need not be guarded.
  load(detailsRequest(userId, "QB_FeeBack_Column"), [complete](const Materials& materials) {
    std::vector<std::string> texts;
    for (const PageDetailResponseMaterial& material : materials) {
      const Value extra = jsonOf(material.extra);
      for (const Value::Member& one : extra.members()) texts.push_back(asText(one.value));
    }
    complete(texts);
  });
}

}  // namespace app
