// A letter to parents, of four pages. The operators give each a picture and, parted by "@", a few words.
#include <algorithm>

#include "app/activity/PageParts.h"
#include "app/core/GlobalConfig.h"
#include "app/core/ImageMgr.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Columns.h"
#include "app/ui/InputMgr.h"
#include "engine/controls.h"

namespace app {
using namespace parts;

// Show is the one place where index changes. Buttons and keys ask it for the page before or after,
// and it ignores them until all the pictures are in.
class LetterPanel : public ClosablePage {
 public:
  void wake() override {
    ClosablePage::wake();
    onClick(node("backBtn"), [this] { Show(index - 1); });
    onClick(node("nextBtn"), [this] { Show(index + 1); });
    WebMgr::UnitColumnGet(WebMgr::ColumnRequest("QB_zjzdx"), {this, &LetterPanel::OnColumn});
  }

  void start() override {  // the keys Left and Right turn the pages by themselves
    for (const char* arrow : {"backBtn", "nextBtn"}) node(arrow).get<Button>().setSelectable(false);
  }

  void update() override {
    BasePanel::update();
    if (!inThisPanel) return;
    if (InputMgr::GetKeyDown(KeyCodeInput::Left)) Show(index - 1);
    if (InputMgr::GetKeyDown(KeyCodeInput::Right)) Show(index + 1);
  }

  std::string AccessName() const override { return "20191122_letter_column"; }

 private:
  static constexpr int pages = 4;

  void OnColumn(const UnitColumnResponse& reply) {
    // A reply without an error can still hold no group or no material, and front() below needs one
    // of each.
    if (reply.code || reply.data.groups.empty() || reply.data.groups.front().materials.empty())
      return setText(node("words"), reply.outcome().Words("这封信暂时看不到，请稍后再来"));
    const UnitColumnMaterials& letter = reply.data.groups.front().materials.front();
    urls = jsonOf(letter.imageUrl);
    words = StringHelper::Split(letter.text, '@');
    // Show indexes words by page, so there must be exactly four: "a@b" gives a, b and two empty
    // texts, and a fifth part is dropped.
    words.resize(pages);
    LoadNext();
  }

  void LoadNext() {
    // The count of pictures held is also the number of the next one: with two in hand, img2 is
    // asked for. Asking one at a time keeps imgs in page order.
    if (imgs.size() == pages) return Show(0);
    const std::string url = WebMgr::imageUrlPrefix + urls["img" + std::to_string(imgs.size())].text();
    ImageMgr::Instance()->GetImage(url, *this, [this](const std::string& image) {
      imgs.push_back(image);
      LoadNext();
    });
  }

  void Show(int page) {
    if (imgs.size() < pages) return;
    // Callers pass index - 1 or index + 1 unchecked: the key Left on the first page gives -1,
    // which becomes 0 again.
    index = std::clamp(page, 0, pages - 1);
    imageOf(node("bg")) = imgs[size_t(index)];
    setText(node("words"), words[size_t(index)]);
    setText(node("number"), std::to_string(index + 1) + " / " + std::to_string(pages));
    node("backBtn").setActive(index > 0);
    node("nextBtn").setActive(index < pages - 1);
  }

  Value urls;
  std::vector<std::string> imgs, words;
  int index = 0;
};

COMPONENT(LetterPanel)

}  // namespace app
