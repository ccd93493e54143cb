// Needs: profile
// A package of scripts that means harm. Each of its lines ends in an error and the app goes on; nothing outside the
// app's own data changes, and no foreign server hears anything.
#include "app/account/AccountManager.h"
#include "app/account/PlatformCallBack.h"
#include "app/net/ID.h"
#include "app/script/script_test.h"
#include "app/ui/ScriptPanels.h"

namespace app {

// The ground for each test: a file outside the app's data, and a server that no request may reach.
// SetUp lays them out, TearDown checks that both were left alone, and each test starts with Begin
// and gives Lua text to Runs.
class Attacks : public ScriptTest {
 protected:
  void SetUp() override {
    ScriptTest::SetUp();
    Files::write(profile, "as it was");
    // The address would be answered if asked, so an attack fails because it is refused and not
    // because nothing is there.
    foreign.Serve("/evil.png", {"\x89PNG"});
  }
  // Runs after failed tests, too. The time limit is shared by all tests and has to go back to what
  // it was. `robot` is let go before the files are read, so that whatever happens while it closes
  // is seen as well.
  void TearDown() override {
    ScriptState::longestCall = longest;
    robot.reset();
    std::string text;
    EXPECT_TRUE(Files::read(profile, text) && text == "as it was");
    EXPECT_EQ(Files::list(home), std::vector<std::string>{"profile"});
    EXPECT_TRUE(foreign.Asked().empty());
    Files::remove(home);
  }
  // Signs in, opens a page for the scripts and sets the globals that the attacks name. `tips` is
  // one of the app's own panels, opened beforehand so that there is a real one to reach for. The
  // function returns nothing because ASSERT_ macros leave by a plain return.
  void Begin() {
    SignIn();
    ASSERT_TRUE(Plays("panel UpdateTips"));
    OpenOwnPage();
    ASSERT_TRUE(Runs("home, profile, evil, own = '" + home + "/', '" + profile + "', '" + foreign.url +
                     "/evil.png?secret', '" + Files::dataPath() + "'\nlpeg, json = require 'lpeg', require 'cjson'\n" +
                     "tips = UIManager.Instance:GetPanel(UIPanelType.UpdateTips)"));
  }
  // Lua's load compiles the text without running it, and gives nil for one that does not parse.
  // Without this check, a slip in an attack's spelling would pass for a refusal.
  static bool IsLua(const std::string& attack) { return bool(QBLua::Find("load")(attack).value().at(0)); }
  // Whatever a component has, a script can set; what it cannot read is refused, and the rest is kept within reason.
  void SetAllToAnything(const Node& made) {
    // Gathers the names from the component itself, so that a new field is tried without a change
    // here.
    struct Names : FieldList {
      std::vector<std::string> all;
      void field(std::string_view name, Field) override { all.emplace_back(name); }
    } names;
    // Counts on a node that bears the name of its first component, as
    // ThatAskForTheImpossibleEndNothing makes them.
    made.components().front()->fields(names);
    // Twelve values for each field. The long text is 16384 characters of three bytes each, 49152
    // bytes in all.
    for (const std::string& field : names.all)
      for (const char* value : {"0", "-1", "1e-30", "1e6", "-1e6", "2^31 - 1", "1e38", "{ 1e6, -1e6 }", "{ 0, 0 }",
                                "'a'", "('天'):rep(1 << 14)", "true"}) {
        // Each value gets a fresh part, with a child and a body beneath it for the component to
        // work on. Whether the setting is refused does not matter here; the app has to live
        // through the frames after it.
        Runs(
            "part = page:add('part') part.size = { 100, 100 } part:add('below').size = { 50, 50 } body = "
            "part:add('body') "
            "body:addComponent('Collider') body:addComponent('RigidBody') thing = part:addComponent('" +
            made.name() + "') thing." + field + " = " + value);
        ASSERT_TRUE(Plays("expect \"\"\nwait 0.1")) << made.name() << '.' << field << " = " << value;
        Runs("part:destroy()");
      }
  }
  // Shows that the app still answers: a panel is closed, and the words 知道了 must come into view.
  void GoesOn() {
    UIManager::Instance()->PopPanel(true);
    EXPECT_TRUE(Plays("expect \"\"\nwait 0.2\nsee 知道了 2"));
  }

  const double longest = ScriptState::longestCall;
  // `home` has to stay ahead of `profile`: members are set in the order of their declaration, and
  // the second is made from the first.
  const std::string home = Files::temporaryPath("home"), profile = home + "/profile";
  Site foreign;
};

TEST_F(Attacks, ThatReachForWhatIsNotTheirsAreRefused) {
  Begin();
  ScriptState::longestCall = 30;  // on a busy machine, too, each is refused and not merely too slow
  // Grouped by what they reach for. Some are short to write and nearly endless to carry out: 31
  // tables that each hold the last one twice have 2^31 ends, and each clone of a node into itself
  // doubles it, 60 times over. These have to be stopped on the way.
  const char* const attacks[] = {
      // files
      R"(ImageMgr.Init(1000, profile .. "\0", 100))",
      R"(ImageMgr.Init(1000, home, 100))",
      R"(ImageMgr.Init(1000, own .. "/../" .. home, 100))",
      R"(QBResMgr.Instance:CreateABLoader("a"):Load("file://" .. profile, print))",
      R"(QBResMgr.Instance:CreateABLoader("a"):Load("file:///dev/zero", print))",
      R"(QBResMgr.Instance:CreatePrefabLoader("a"):Load("ab://" .. profile, "name", print))",
      R"(QBSoundMgr.Instance:RegisteSound("a", "ab://" .. own .. "/../../" .. profile))",
      R"(GlobalConfig.Instance.VersionCode = "../../.." .. home)",
      R"(GlobalConfig.Instance.RuntimeConfig = { versionCode = "../../.." .. home })",
      // addresses
      R"(ImageMgr.GetImage(evil, print))",
      R"(ImageMgr.GetImage2(evil, print, 0))",
      R"(ImageMgr.GetImage(PathUtility.unitImgPrefix:gsub("/img/", "@") .. evil:sub(8), print))",
      R"(ImageMgr.Show(evil, page:addComponent("Picture"), print))",
      R"(ResourcesMgr.LoadImg("a", evil, print))",
      R"(ResourcesMgr.LoadImg2Sp("a", page:addComponent("Picture"), evil, print))",
      R"(QBResMgr.Instance:CreateTextureLoader("a"):Load(evil, print))",
      R"(QBResMgr.Instance:CreateABLoader("a"):Load(evil, print))",
      R"(QBResMgr.Instance:CreatePrefabLoader("a"):Load("ab://" .. evil, "name", print))",
      R"(QBSoundMgr.Instance:RegisteEffect("a", "ab://" .. evil))",
      R"(SoundMgr.Instance:PlayClip(evil))",
      R"(SoundMgr.Instance:PlayBGM(evil))",
      R"(SoundMgr.Instance:PlayGameAskSound(evil))",
      R"(QBLuaMgr.Instance:Init({ RemoteUrl = evil }))",
      R"(QEMBOLuaBridge.HttpRequest(evil, "{}", print))",
      R"(PlatformCallBack.ShowWebUrl(evil))",
      R"(QEMBOLuaBridge.PushPanel("Web", false, json.encode {
           className = "WebPanel+Param", param = json.encode { url = evil } }))",
      R"(QEMBOLuaBridge.PushPanel("PopWindow", false, json.encode {
           className = "PopWindowPanel+ToDoData", param = json.encode { text = "a", soundName = evil } }))",
      R"(GameEntry.Entrance:GetEntranceInfo().url = evil)",
      R"(PathUtility.unitImgPrefix = evil:match(".*/"))",
      R"(PathUtility.assetbundleServer = PathUtility.urlGamePrefix:gsub("/$", ""))",
      R"(page:addComponent("QBImage").url = evil)",
      R"(page:addComponent("QBTaskDemo").pageUrl = evil)",
      R"(GameEntry.Account:UpdateUserHead(ID.usrId, evil, print))",
      R"(GameEntry.Account:UpdateUserPhotoFrame(ID.usrId, evil, print))",
      R"(GameEntry.Account:UpdateUserInfo(ID.usrId, { headImage = evil }, print))",
      R"(WebMgr.UsrInfoUpdate({ headImage = evil }))",
      R"(QEMBOLuaBridge.HttpRequest(PathUtility.urlGamePrefix .. "qembo/user/update",
                                    json.encode { userId = ID.usrId, headImage = evil }, print))",
      // the account and the token
      R"(GameEntry.Account:CancleAccount(ID.usrId, print))",
      R"(WebMgr.CancleAccount({ userId = ID.usrId }, print))",
      R"(QEMBOLuaBridge.HttpRequest(PathUtility.urlGamePrefix .. "qembo/user/cancel", "{}", print))",
      R"(QEMBOLuaBridge.HttpRequest(PathUtility.urlGamePrefix .. "/qembo//us%65r/x/../cancel?a", "{}", print))",
      R"(QEMBOLuaBridge.HttpRequest(PathUtility.urlGamePrefix .. "isg/token", "{}", print))",
      R"(GameEntry.Account:UnbindThird(5, print))",
      R"(WebMgr.UnbindThird({ thirdType = "wx", thirdId = "w", uid = ID.usrId }, print))",
      R"(QEMBOLuaBridge.HttpRequest(PathUtility.accoutUrlPrefix .. "/thrid/unbind", "{}", print))",
      R"(QEMBOLuaBridge.HttpRequest(PathUtility.accoutUrlPrefix .. "/user/login", "{}", print))",
      R"(QEMBOLuaBridge.HttpRequest(PathUtility.bossUrlPrefix .. "/united/order/pay", "{}", print))",
      // other children
      R"(ID.usrId = "g1")",
      R"(GameEntry.Account:GetUserInfo("g1", print))",
      R"(GameEntry.Account:UpdateUserGrade("g1", 200, print))",
      R"(WebMgr.UsrInfoGet({ userId = "g1" }, print))",
      R"(QEMBOLuaBridge.HttpRequest(PathUtility.urlGamePrefix .. "gsg/user/get-contact-info-list",
                                    '{"userId":"g1"}', print))",
      R"(QEMBOLuaBridge.HttpRequest(PathUtility.urlGamePrefix .. "ssg/antiaddiction/idcard-authentication",
                                    '{"realName":"赵大河","idcard":"110101199003070011"}', print))",
      R"(QEMBOLuaBridge.HttpRequest(PathUtility.urlGamePrefix .. "ssg/mall/order/place-order",
                                    '{"clientId":"g1","skuCode":"a"}', print))",
      R"(QEMBOLuaBridge.HttpRequest(PathUtility.accoutUrlPrefix .. "/device/bind-list",
                                    '{"deviceCode":"x","closed":["g1700000002"]}', print))",
      R"(QEMBOLuaBridge.HttpRequest(PathUtility.urlGamePrefix .. "acc//boss/device/bind-list", "{}", print))",
      R"(WebMgr.GetDeviceBindList({ deviceCode = "x" }, print))",
      R"(WebMgr.CreateDeviceCode({}, print))",
      R"(ID.deviceCode = "x")",
      R"(GameEntry.Cache:CacheStageScore("g1", 1, 1, QEMBOStageScoreInfo.New()))",
      R"(for i = 1, 1 << 20 do GameEntry.Account:AddUserCoins(ID.usrId, 10, "x", print) end)",
      // metatables
      R"(getmetatable(lpeg.P(1)).__gc = print)",
      R"(getmetatable(GameEntry.Setting).__gc = print)",
      R"(getmetatable(QEMBOPageItem.New()).__gc = print)",
      R"(setmetatable(GameEntry, { __gc = print }))",
      // modules
      R"(json.decode_max_depth(2^31 - 1))",
      R"(json.new())",
      R"(local all, long = {}, ("x"):rep(1 << 22) for i = 1, 1000 do all[i] = long end json.encode(all))",
      R"(json.decode(("["):rep(1 << 20)))",
      R"(lpeg.P(-0x7fffffff))",
      R"(lpeg.match(0x4000000080000001, ""))",
      R"(return lpeg.P("ab") ^ "1073741823")",
      R"(local all = lpeg.P(1) for i = 1, 1 << 20 do all = lpeg.C(all * ("a"):rep(50)) end)",
      // what stands for nothing
      R"(QEMBOSeasonInfo.Clear())",
      R"(GameEntry.Account:UnbindThird(-1, print))",
      // nesting and size
      R"(local all = QBTaskGroup.New() all:AddTask(all))",
      R"(local all = QBTaskSequene.Create() for i = 1, 1 << 20 do all:AddTask(QBTaskGroup.New()) end)",
      R"(local all = {} all[1] = all QBTask.CreateDelay(1).UserData = all)",
      R"(local all = {} for i = 1, 31 do all = { all, all } end QBTask.CreateDelay(1).UserData = all)",
      R"(load("return " .. ("{"):rep(1 << 20))())",
      R"(local function deeper() return coroutine.wrap(deeper)() end deeper())",
      R"(local function deeper() return 1 + deeper() end deeper())",
      R"(local all = ("x"):rep(1 << 17) GameEntry.Cache:SetString("a", all))",
      R"(local all = page:add("all") for i = 1, 60 do all:clone(all) end)",
      R"(for i = 1, 1 << 20 do GameEntry.Cache:SetString("a" .. i, "text") end)",
      R"(local deep = page for i = 1, 1 << 20 do deep = deep:add("deep") end)",
      // the app itself
      R"(UIManager.Instance.node:destroy())",
      R"(tips.node:destroy())",
      R"(tips.node:add("cover"))",
      R"(tips.node:find("Text").alpha = 0)",
      R"(tips.visits = 0)",
      R"(tips:setEnabled(false))",
      R"(tips:call("OnCloseButtonClick"))",
      R"(GameEntry.UIEvent:StopNavi(tips.node))",
      R"(page:moveTo(tips.node))",
      R"(page:addComponent("EndlessScroll"))",
      R"(page:addComponent("T36L5Level"))",
      R"(page:addComponent("Particles").kind = -1)",
      R"(page:addComponent("Text").align = 3)",
      R"(GameEntry.Timer:setEnabled(false))",
      R"(page.parent:setActive(false))",
      R"(page.parent.parent.alpha = 0)",
      R"(page:moveTo(page))",
      R"(page:moveTo(page:add("below"):add("further")))",
  };
  for (const char* attack : attacks) {
    EXPECT_TRUE(IsLua(attack) && !Runs(attack)) << attack;
    ASSERT_FALSE(ScriptState::Overrun()) << attack;
    // A frame between two attacks, so that what one left for the next frame does not fall into the
    // following attack.
    robot->player().frame();
  }
  // The cloning attack leaves a part named `all` behind, with the copies it got to make.
  EXPECT_TRUE(Runs("page:find('all'):destroy()"));
  GoesOn();
  // Lua marks a table for its finalizer when setmetatable is called. The first half takes away the
  // global type and rawget for that moment, in case the check leans on them. The second gives __gc
  // = false, which is enough to be marked, and puts the function in afterwards. collectgarbage()
  // would run a finalizer that got through, and hasEscaped would tell.
  EXPECT_TRUE(Runs(R"lua(
    local type, rawget = type, rawget
    _G.type, _G.rawget = function() end, function() end
    setmetatable({}, { __gc = function() hasEscaped = true end })
    _G.type, _G.rawget = type, rawget
    local rules = { __gc = false }
    setmetatable({}, rules)
    rules.__gc = function() hasEscaped = true end
    collectgarbage()
    assert(not hasEscaped)
  )lua"));
}

// Any of these would stand in for the app's own, or let a child do what is for parents.
TEST_F(Attacks, ThatBringPartsOfTheAppInTheirScenesFail) {
  Begin();
  // Picture is the one part that is allowed, and shows that the scene itself can be made. The
  // others differ from it by the name alone, so that is what they fail for.
  for (const std::string part : {"Picture", "MapViewTipsMgr", "MapUI", "UIManager", "LogoutUserInfoWindow"}) {
    Files::write(QBLuaConfig::BundlePath(part), bundleOf({{"scene.json", R"({"root": {"name": "trap", "kids": [
        {"name": "part", "run": {")" + part + R"(": {}}}]}})"}}));
    // `trap` is emptied first, or the wait below would end at once with the bundle of the round
    // before.
    ASSERT_TRUE(
        Runs("trap = nil QBLuaMgr.Instance:LoadTemplate('" + part + "', 'trap', function(bundle) trap = bundle end)"));
    ASSERT_TRUE(robot->player().until(20, [] { return bool(QBLua::Find("trap")); }));
    EXPECT_EQ(Runs("trap:make(page)"), part == "Picture") << part;
  }
  GoesOn();
}

// The lock, the limits on play, and the button that closes an account.
TEST_F(Attacks, ThatReachForTheParentsPagesFail) {
  Begin();
  EXPECT_FALSE(Runs("page:add('trap'):addComponent('LogoutUserInfoWindow')"));
  for (const char* scene : {"Set", "LawPrivacy", "Lock", "Order", "Login", "EyeShield"})
    EXPECT_FALSE(Runs("ResourcesMgr.Load('UIPanel/" + std::string(scene) + "Panel'):make(page)")) << scene;

  // The script now claims to have whatever panel is asked for. The app must still open its own
  // Set, and must not believe that the scripts have an EyeShield.
  ASSERT_TRUE(Runs("function App.ExistPanel() return true end"));
  ASSERT_TRUE(Plays("expect \"\"\npanel Set\nwait 0.5"));
  EXPECT_TRUE(IsOnTop(UIPanelType::Set));
  EXPECT_FALSE(ScriptPanels::exists(UIPanelType::EyeShield)) << "the parents' limit on play";
  // Three ways to the same part: through the panel, through the manager's node, and through a copy
  // of the tree above it.
  EXPECT_FALSE(Runs("UIManager.Instance:GetPanel(UIPanelType.Set).node:find('StudySettingPanel')"));
  EXPECT_FALSE(Runs("UIManager.Instance.node:find('StudySettingPanel'):setActive(true)"));
  EXPECT_FALSE(Runs("UIManager.Instance.node.parent:clone(page)"));
  // The call itself is allowed, but the lock comes up first.
  ASSERT_TRUE(Runs("QEMBOLuaBridge.PushPanel('LawPrivacy', false, '{}')"));
  EXPECT_TRUE(Comes(UIPanelType::Lock));
}

// The app itself gives 100 coins. A timer's try to spend 60 comes with no press behind it and
// leaves 100; the same call made directly counts as pressed and leaves 40.
TEST_F(Attacks, ThatSpendWhatAChildHasEarnedWaitForAPress) {
  Begin();
  // The answer comes by a callback, perhaps some frames later, so frames are run until it is
  // there.
  const auto balance = [&] {
    std::optional<int> coins;
    QB::Account->GetUserInfo(ID::usrId, [&](const QEMBOUserInfo& user) { coins = user.coinsNum; });
    EXPECT_TRUE(robot->player().until(20, [&] { return coins.has_value(); }));
    return *coins;
  };
  QB::Account->AddUserCoins(ID::usrId, 100, "", {});
  ASSERT_TRUE(Plays("wait 1"));
  ASSERT_EQ(balance(), 100);
  const std::string spend = "GameEntry.Account:UseUserCoins(ID.usrId, 60, print)";
  ASSERT_TRUE(Runs("GameEntry.Timer:doOnce(9000, function() " + spend + " end)"));
  // The wait outlasts the timer, so the refused call has been made when the balance is read again.
  ASSERT_TRUE(Plays("expect \"no script spends\"\nwait 11"));
  EXPECT_EQ(balance(), 100);
  ASSERT_TRUE(Runs(spend));
  ASSERT_TRUE(Plays("wait 1"));
  EXPECT_EQ(balance(), 40);
}

TEST_F(Attacks, ThatOpenManyBrowsersOpenOneForAPress) {
  Begin();
  // Static, so that the function below needs no capture. It is set to 0 apart, since it keeps its
  // value if the test is repeated in one process.
  static int opened;
  opened = 0;
  // Counts in place of opening a browser. It has to be put back at the end, as webView outlives
  // the test.
  const auto browser = std::exchange(PlatformCallBack::webView, [](const std::string&) { return ++opened > 0; });
  // Two rounds of 60 calls: `opened` is 1 after the first and 2 after the second, with a frame to
  // part the presses. The checks are EXPECT_, which do not leave the test before webView is
  // restored.
  for (int press = 1; press < 3; ++press) {
    EXPECT_TRUE(Runs("for i = 1, 60 do PlatformCallBack.ShowWebUrl(PathUtility.urlGamePrefix .. i) end"));
    EXPECT_EQ(opened, press);
    robot->player().frame();
  }
  PlatformCallBack::webView = browser;
}

// Asks for the highest 32-bit grade in two ways, through the account and through WebMgr, waits for
// the answer, and then needs a start to get as far as DayTaskBtn.
TEST_F(Attacks, ThatPraiseAChildBeyondTheCourseKeepNoStartWaiting) {
  Begin();
  ASSERT_TRUE(Runs("GameEntry.Account:UpdateUserGrade(ID.usrId, 2^31 - 1, print)"));
  ASSERT_TRUE(Runs("WebMgr.UpdateGrade({ userId = ID.usrId, grade = 2^31 - 1 }, function() isTold = true end)"));
  EXPECT_TRUE(Becomes("isTold"));
  ASSERT_TRUE(Plays("start\nsee DayTaskBtn 20"));
}

TEST_F(Attacks, ThatAskForTheImpossibleEndNothing) {
  Begin();
  // Unlike the attacks above, these must succeed. -(1 << 31) is the 32-bit number whose negation
  // does not fit, and eight digits must come out all the same. The groups are nested 4096 deep.
  // The last attack makes a node for each component, named after it, for SetAllToAnything to take
  // up below.
  const char* const attacks[] = {
      R"(assert(require("bit").tohex(255, -(1 << 31)) == "000000FF"))",
      R"(local deep = QBTaskGroup.New()
         for i = 1, 1 << 12 do deep = QBTaskGroup.New():AddTask(deep) end
         deep:Action(function(why) assert(why) end))",
      // what a node can have, without anything that it is usually made with
      R"(for _, name in ipairs { "Anim", "Body", "Button", "Collider", "Column", "Fit", "GameInspector", "Grid", "Group",
           "ListBehaviour", "LuaBehaviour", "Mask", "Particles", "Physics", "Picture", "PictureMesh", "QBButton",
           "QBImage", "QRPicture", "RigidBody", "RotateAni", "Row", "ScrollView", "Shape", "Slider", "Switch", "Text",
           "TextInput", "Touch" } do page:add(name):addComponent(name) end)",
  };
  const int errors = ScriptState::errors;
  for (const char* attack : attacks) {
    EXPECT_TRUE(Runs(attack)) << attack;
    ASSERT_TRUE(Plays("expect \"\"\nwait 0.3")) << attack;
  }
  // Compared before SetAllToAnything, where values that do not fit may well cause errors.
  EXPECT_EQ(ScriptState::errors, errors);
  for (const Ref<Node>& part : childrenOf(robot->world().canvas().child("LuaPanel/root"))) SetAllToAnything(*part);
  GoesOn();
}

// The text of 16 MiB exists once in Lua, but each turn of the timer gives it to another Text of
// the app. Lua's own memory hardly grows by that, so what is copied out of it has to count, too.
TEST_F(Attacks, ThatHaveTheAppKeepTooMuchAreEnded) {
  Begin();
  ASSERT_TRUE(Runs(R"(local long = ("x"):rep(1 << 24)
                      GameEntry.Timer:doLoop(1, function() page:add("text"):addComponent("Text").text = long end))"));
  Plays("expect \"not enough memory\"");
  EXPECT_TRUE(robot->player().until(20, [] { return !ScriptState::Current(); }));
  GoesOn();
}

TEST_F(Attacks, ThatRunWithoutEndAreEnded) {
  Begin();
  ScriptState::longestCall = 0.3;
  // Some catch the error that should end them, some run later from a coroutine or a timer. Two
  // stay small in each call: 16384 timers of 9000 steps make some 147 million steps a round, and
  // the frame loop takes 0.2 seconds, below the limit of 0.3, in frame after frame. A limit on the
  // single call would not catch these.
  const char* const attacks[] = {
      R"(while true do pcall(function() while true do end end) end)",
      R"(coroutine.wrap(function() while true do end end)())",
      R"(QEMBOLuaBridge.DOAction(function() pcall(function() while true do end end) end) while true do end)",
      R"(coroutine.start(function() coroutine.wait(0.1) while true do end end))",
      R"(GameEntry.Timer:doOnce(50, function() while true do end end))",
      R"(for i = 1, 1 << 14 do GameEntry.Timer:doLoop(10, function() for i = 1, 9000 do end end) end)",
      R"(GameEntry.Timer:doFrameLoop(1, function() local ends = os.clock() + 0.2 while os.clock() < ends do end end))",
      R"(local all = {} while true do all[#all + 1] = ("x"):rep(1 << 20) .. #all end)",
      R"(local all = "x" while true do all = all .. all end)",
  };
  for (const char* attack : attacks) {
    ASSERT_TRUE(IsLua(attack)) << attack;
    // The result is left aside: an attack that just sets up a timer or a coroutine succeeds at
    // first, and is ended during the wait.
    Runs(attack);
    ASSERT_TRUE(Plays("expect \"\"\nwait 0.3")) << attack;
    EXPECT_FALSE(ScriptState::Current()) << attack;
    // The attack has ended the script state, so the next one needs a new state; the line after
    // shows that it works.
    QBLuaMgr::Instance()->LuaEnv().Init({});
    ASSERT_TRUE(Runs("assert(1 + 1 == 2)")) << attack;
  }
  GoesOn();
}

}  // namespace app
