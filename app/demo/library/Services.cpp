// The library's services, each tried by hand: requests, pictures, templates, saved files, the cache and sounds.
#include "app/baselib/QBResMgr.h"
#include "app/baselib/QBSave.h"
#include "app/baselib/QBSoundMgr.h"
#include "app/core/StringHelper.h"
#include "app/demo/Demo.h"
#include "app/net/MapHttpManager.h"
#include "app/ui/QBImage.h"

namespace app::demo {

// Puts the library's services behind buttons, one component for each, with labels and the log to
// show what comes back. The services are shared, so a demo changes their settings through
// setWhileOpen, which notes the old value and has DemoStage::OnLeave put it back. It keeps a
// reference to the setting, which must therefore outlive the scene. The picture demos share
// RefreshingDemo and differ in file ending, in cache and save settings, and in what their clear
// button empties.
template <class T> static void setWhileOpen(T& setting, T value) {
  // The old value is copied here, before the assignment below; in the other order the new value
  // would be put back.
  DemoStage::OnLeave([&setting, before = setting] { setting = before; });
  setting = value;
}
static QBTextureLoader& pictures() { return QBResMgr::Instance()->CreateTextureLoader(); }

struct QBHttpDemo : Component {
  MapHttpManager client;

  void start() override {
    QBHttpMgr& queue = *QBHttpMgr::Instance();
    setWhileOpen(queue.maxThread, 8);
    setWhileOpen(queue.timeout, 3);
    setWhileOpen(queue.retry, 3);
    // Notes the old scale so that it returns on leaving, even if the stop button has set it to 0
    // meanwhile. Both arguments must deduce the same T, hence 1. and not 1.
    setWhileOpen(Time::scale, 1.);
    client.url = testUrl("page/details");
    client.Header = {{"Authorization", "000000000000"}, {"Content-Type", "application/json;charset=utf-8"}};
    onClick(node("oneBtn"), [this] { Query(1); });
    onClick(node("moreBtn"), [this] { Query(100); });
    onClick(node("cancelBtn"), [this] { client.CancelRequests(); });
    onClick(node("stopBtn"), [] { Time::scale = Time::scale > 0 ? 0 : 1; });  // replies come all the same
  }
  // Sends without waiting for replies, so moreBtn hands over 100 requests at once. Zero or less
  // sends none.
  void Query(int times) {
    while (times-- > 0) client.QueryMapInfo([](bool, const std::string& text) { Log::Info("complete  " + text); });
  }
};

// ---- pictures ----

struct QBImageDemo : Component {
  Ref<QBImage> image100, image150, image200, image250, imageAB200, imageAB250;
  FIELDS(Component, image100, image150, image200, image250, imageAB200, imageAB250)

  void start() override {
    setWhileOpen(pictures().maxThread, 4);
    setWhileOpen(pictures().cache, true);
    for (const Ref<QBImage>& image : {image100, image150, image200, image250}) image->SetUrl(testUrl("bg.webp"));
    for (const Ref<QBImage>& image : {imageAB200, imageAB250}) image->SetUrl(testUrl("bg.ab"));
  }
};

class RefreshingDemo : public Component {  // its widgets take turns at two pictures
 public:
  std::vector<Ref<QBImage>> images;
  FIELDS(Component, images)

 protected:
  // Fills urls before the refresh button is bound, since Refresh divides by their number. The
  // ending .webp gives bg.webp and 5.webp.
  void Offer(const std::string& ending, Handler<> clear) {
    urls = {testUrl("bg" + ending), testUrl("5" + ending)};
    setWhileOpen(pictures().maxThread, 1);
    onClick(node("refreshBtn"), {this, &RefreshingDemo::Refresh});
    onClick(node("clearBtn"), std::move(clear));
  }
  void OfferFromDisk(const std::string& ending) {
    setWhileOpen(pictures().cache, false);
    setWhileOpen(pictures().save, true);
    // Clearing goes to the saved files here, while QBCacheDemo clears the loader itself.
    Offer(ending, [] { QBSave::Instance()->ClearTextures(); });
  }

 private:
  void Refresh() {
    // All widgets are emptied before the first one gets a new address, so no old picture stays
    // beside the new ones.
    for (const Ref<QBImage>& image : images) image->Clear();
    // The index runs on from one refresh to the next. Three widgets get pictures 0, 1, 0 and then
    // 1, 0, 1, so each changes; with an even number each would get the same one again.
    for (const Ref<QBImage>& image : images) image->SetUrl(urls[index++ % urls.size()]);
  }
  std::vector<std::string> urls;
  size_t index = 0;
};

struct QBSaveDemo : RefreshingDemo {
  void start() override { OfferFromDisk(".webp"); }
};
struct QBAssetBundleDemo : RefreshingDemo {
  void start() override {
    setWhileOpen(QBResMgr::Instance()->CreateABLoader().save, true);
    OfferFromDisk(".ab");
  }
};
struct QBCacheDemo : RefreshingDemo {
  void wake() override {
    setWhileOpen(pictures().cache, true);
    Offer(".webp", [] { pictures().Clear(); });
  }
};

// ---- templates ----

struct QBPrefabDemo : Component {
  Ref<Node> root, progress;
  FIELDS(Component, root, progress)
  Ref<QBPrefabLoader> loader;

  void wake() override {
    loader = QBResMgr::Instance()->CreatePrefabLoader("demo");
    loader->SetSave(true);
    // The loader is changed through a setter, so setWhileOpen cannot be used; false is set on
    // leaving, whatever held before. The handler holds its own Ref and does not need this
    // component.
    DemoStage::OnLeave([loader = loader] { loader->SetSave(false); });
    onClick(node("abBtn"), [this] { LoadFive("ab://" + testUrl("gameprimaryt10000l1.ab")); });
    onClick(node("dataBtn"), [this] { LoadFive("data://Assets/QEMBO/Res/Game/T10000L1/Prefab"); });
  }
  void LoadFive(const std::string& uri) {
    // The five loads do not wait for each other, and each one that succeeds adds its own object
    // under root.
    for (int i = 0; i < 5; ++i)
      loader->Load(uri, "GamePrimaryT10000L1", {this, &QBPrefabDemo::OnLoaded}, {this, &QBPrefabDemo::OnProgress});
  }
  void OnProgress(int percent) {
    progress->setActive(true);
    // Turns percent into a part of one: 25 fills 0.25 of the bar.
    progress->child("filled").get<Picture>().filled = float(percent) / 100;
  }
  void OnLoaded(std::shared_ptr<Bundle> prefab) {
    // The bar is hidden on failure too, when prefab is null and nothing is added. With several
    // loads under way, the next progress report shows it again.
    progress->setActive(false);
    if (prefab) root->add(prefab->make());
  }
};

// ---- sounds ----

class QBSoundDemo : public Component {
  static constexpr const char *music = "BGMGame888", *effect = "Effect1000", *voice = "GamePrimaryNameT10000L1";
  static QBSoundMgr& Sounds() { return *QBSoundMgr::Instance(); }

  void wake() override {
    // The three names are tied to their places before the buttons are bound, because the buttons
    // refer to sounds by name alone.
    Sounds().RegisteSound(music, "resources://Sound/Bg");
    Sounds().RegisteEffect(effect, "resources://Sound/Effect");
    Sounds().RegisteSound(voice, "data://Assets/QEMBO/Res/Game/T10000L1/Sound");
    Sounds().OnSoundPlayProgress.add({this, &QBSoundDemo::OnProgress});
    Sounds().OnSoundPlayComplete.add({this, &QBSoundDemo::OnComplete});
    DemoStage::OnLeave([] { Sounds().node().destroy(); });
    BindSoundRow();
    BindEffectRow();
  }
  void BindSoundRow() {
    onClick(node("content/sound/load"), {this, &QBSoundDemo::LoadVoice});
    onClick(node("content/sound/play"), [] { Sounds().Play(voice); });
    onClick(node("content/sound/playLoop"), [] { Sounds().Play(music, true); });
    onClick(node("content/sound/pause"), {this, &QBSoundDemo::PauseOrResume});
    // Steps by one with no bound of its own; update() reads the volume back, so the label shows
    // what the manager really holds.
    onClick(node("content/sound/volumeAdd"), [] { Sounds().SetSoundVolume(Sounds().SoundVolume() + 1); });
    onClick(node("content/sound/volumeMinus"), [] { Sounds().SetSoundVolume(Sounds().SoundVolume() - 1); });
    onClick(node("content/sound/remove"), [] { Sounds().Release(music); });
  }
  void BindEffectRow() {
    onClick(node("content/effect/load"), [] { Sounds().Load(effect, {}); });
    onClick(node("content/effect/play"), [] { Sounds().Play(effect); });
    onClick(node("content/effect/volumeAdd"), [] { Sounds().SetEffectVolume(Sounds().EffectVolume() + 1); });
    onClick(node("content/effect/volumeMinus"), [] { Sounds().SetEffectVolume(Sounds().EffectVolume() - 1); });
    onClick(node("content/effect/remove"), [] { Sounds().Release(effect); });
  }

  void LoadVoice() {
    // Said before Load, so that an answer given during the call is not overwritten by this text.
    Tell("加载开始");
    Sounds().Load(voice, {this, &QBSoundDemo::OnLoaded}, {this, &QBSoundDemo::OnLoading});
  }
  void PauseOrResume() {
    // The label is the only record of the state. It is held by reference, so the assignment at the
    // end changes the widget; any text other than pause, in either case, counts as a wish to
    // resume.
    std::string& label = node("content/sound/pause/Text").get<Text>().text;
    const bool pauses = StringHelper::Lower(label) == "pause";
    if (pauses) Sounds().Pause(music);
    else Sounds().Resume(music);
    label = pauses ? "Resume" : "Pause";
  }

  void Tell(const std::string& text) { setText(node("content/sound/time"), text); }
  void OnLoading(int percent) { Tell("加载进度 " + std::to_string(percent)); }
  void OnLoaded() { Tell("加载完毕"); }
  void OnComplete(std::string) { Tell("播放完毕"); }
  // The fraction is cut off and not rounded: 61.9 is shown as 61 seconds.
  void OnProgress(std::string, double position) { Tell(StringHelper::ClockText(int(position))); }

  void update() override {
    // Without a current clip the title is emptied, so the name of the last sound does not stay.
    setText(node("content/sound/title"), Sounds().CurrentSoundClip() ? Sounds().CurrentSoundClip()->name : "");
    setText(node("content/sound/vol"), Sounds().SoundVolume());
    setText(node("content/effect/vol"), Sounds().EffectVolume());
  }
};

COMPONENT(QBHttpDemo)
COMPONENT(QBImageDemo)
COMPONENT(QBSaveDemo)
COMPONENT(QBAssetBundleDemo)
COMPONENT(QBCacheDemo)
COMPONENT(QBPrefabDemo)
COMPONENT(QBSoundDemo)

}  // namespace app::demo
