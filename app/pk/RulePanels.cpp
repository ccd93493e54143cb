// The rules of battles and of seasons: paragraphs that the operators write in a column.
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Columns.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"

namespace app {

class RulePage : public BasePanel {
 public:
  Ref<Node> des, contentView;  // the pattern of a paragraph, and where they go
  Ref<ScrollView> rules;
  FIELDS(BasePanel, des, contentView, rules)

  void update() override {  // the remote has only the one button here, so its arrows scroll
    BasePanel::update();
    constexpr float step = 160;
    const float way = float(Input::pressed(Key::Down) - Input::pressed(Key::Up)) * step;
    if (inThisPanel && way != 0) rules->scrollTo(rules->offset() + Vec{0, way}, 0.2);
  }
  void OnBackHandler() override { UIManager::Instance()->PopPanel(true); }

 protected:
  void Open(const char* closingButton, const char* tag, const char* groupName) {
    UIEventManager::AddOnClickHandler(node(closingButton), {this, &RulePage::OnBackHandler});
    UIEventManager::SetAsDefault(node(closingButton));
    WebMgr::UnitColumnGet(WebMgr::ColumnRequest("QB_jfsm_column"),
                          [=, page = Ref(this)](const UnitColumnResponse& reply) {
                            Log::Info(std::string(tag) + groupName);
                            if (page && !reply.code) page->Show(reply.data, groupName);
                          });
  }

 private:
  void Show(const UnitColumnData& column, const std::string& groupName) {
    for (const UnitColumnGroup& group : column.groups)
      if (group.name == groupName)
        for (const UnitColumnMaterials& material : group.materials) AddParagraph(material.text);
  }
  void AddParagraph(const std::string& text) {
    constexpr const char* no_breaking_space = "\u00A0";  // a line of Chinese does not end at every space
    Node& paragraph = des->clone(contentView);
    paragraph.setActive(true);
    Text& shown = paragraph.get<Text>();
    shown.text.clear();
    for (const char letter : text) shown.text += letter == ' ' ? no_breaking_space : std::string(1, letter);
    paragraph.size.y = shown.extent().y;
  }
};

struct PKRulePanel : RulePage {
  static constexpr const char* TAG = "PKRulePanelDEBUG-";
  void start() override { Open("btn_confirm", TAG, "PK规则"); }
};
COMPONENT(PKRulePanel)

struct SeasonRulePanel : RulePage {
  static constexpr const char* TAG = "SeasonRulePanelDEBUG-";
  void start() override { Open("backBtn", TAG, "赛季说明"); }
};
COMPONENT(SeasonRulePanel)

}  // namespace app
