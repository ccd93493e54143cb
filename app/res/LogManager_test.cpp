/*
 * Runs a real LogManager in the test world, with a clock set by hand, and reads back the files it
 * leaves. The tests go through what is written and masked, how files are named, how much disk they
 * take together, and which of them go after an upload.
 */
#include "app/res/LogManager.h"

#include <thread>

#include "app/net/net_test.h"

namespace app {
namespace {

// The fixed clock makes names and time stamps exact. Start is apart from the constructor so that a
// test can first set preferences that start reads only once.
struct LogFiles : NetTest {
  LogFiles() { DateTime::SetNow(DateTime::Of(2026, 5, 4, 8, 0, 0)); }
  void Start() { world.canvas().add("log").add<LogManager>(); }
  std::string Text(const LogFile& file) {
    std::string text;
    Files::read(file.FullPath, text);
    return text;
  }
};

TEST_F(LogFiles, KeepWhatADeveloperAsksForWithoutSecrets) {
  Start();
  Log::Info("to the console alone");
  EXPECT_TRUE(LogManager::LogFiles().empty());

  // Set behind LogConfig's back and after Start: Keep reads both anew with each line.
  Preferences::set("key_LogConfig_Output", 2);
  Preferences::set("key_LogConfig_FileInterval", 60);
  Log::Info("x", "Net");
  // Exactly 60 seconds is not yet over the interval, so "y" joins the first file; one second later
  // the warning opens the second.
  DateTime::SetNow(DateTime::Of(2026, 5, 4, 8, 1, 0));
  Log::Error("y");
  DateTime::SetNow(DateTime::Of(2026, 5, 4, 8, 1, 1));
  // One line holds the different cases: a quoted value with a comma, a bare number before a brace,
  // a query parameter, and "token" as a plain word, which must stay.
  Log::Warn(R"(json:{"userId":"7","accessToken":"a,b","phone":13800001111} http://x/?a=1&token=abc&b=2 token is old)");
  const std::vector<LogFile> files = LogManager::LogFiles();
  ASSERT_EQ(files.size(), 2u);
  EXPECT_EQ(Text(files[0]), "[20260504 08:00:00] \n[20260504 08:00:00] [Info][Net] x\n[20260504 08:01:00] [Error] y\n");
  EXPECT_EQ(Text(files[1]),
            "[20260504 08:01:01] \n"
            R"([20260504 08:01:01] [Warn] json:{"userId":"7","accessToken":"***","phone":***} )"
            "http://x/?a=1&token=***&b=2 token is old\n");
}

TEST_F(LogFiles, AreNamedAsAskedAndTakeLinesOfAnyThread) {
  Start();
  LogConfig::SetOutput(LogConfig::File);
  LogConfig::FileFormat = "Log_{uid}_{DateTime}.bin";
  LogConfig::ConfigParams = {{"uid", "42"}};
  std::thread([] { LogManager::Verbose("from elsewhere", "Sys"); }).join();
  // The frame comes before the format is put back, so that the line is kept under the name asked
  // for. Both settings are static and would otherwise reach the following tests.
  world.frame(0.01);
  LogConfig::FileFormat = "Log_{DateTime}.bin";
  LogConfig::ConfigParams.clear();
  const std::vector<LogFile> files = LogManager::LogFiles();
  ASSERT_EQ(files.size(), 1u);
  EXPECT_EQ(files[0].FullPath, LogConfig::LogPath() + "/Log_42_20260504_080000.bin");
  EXPECT_EQ(Text(files[0]), "[20260504 08:00:00] \n[20260504 08:00:00] [Verbose][Sys] from elsewhere\n");
}

// Whatever they are named, and with what the app writes where nobody sees its console.
TEST_F(LogFiles, TakeSixteenMegabytesTogether) {
  Start();
  LogConfig::SetOutput(LogConfig::File);
  // With interval 0 and a clock that moves two seconds a turn, each line gets a file of its own.
  LogConfig::SetFileInterval(0);
  LogConfig::FileFormat = "old/{DateTime}.bin";
  const std::string ofConsole = Files::dataPath() + "/app.log", ofLastRun = ofConsole + ".1", line(1 << 16, 'x');
  // More than half the limit by itself, so the first cleaning has to remove it.
  Files::write(ofLastRun, std::string(9 << 20, 'x'));
  // 400 lines of 64 KB are 25 MB, written once to the console's file and once to the log, far
  // beyond the limit unless old files go.
  for (int second = 0; second < 400; ++second) {
    DateTime::SetNow({DateTime::Of(2026, 5, 4, 8, 0, 0).seconds + 2 * second});
    Files::append(ofConsole, line);
    Log::keeper({VexoLogLevel::Info, "", line});
  }
  LogConfig::FileFormat = "Log_{DateTime}.bin";
  int64_t all = Files::size(ofConsole) + Files::size(ofLastRun);
  for (const LogFile& file : LogManager::LogFiles()) all += Files::size(file.FullPath);
  EXPECT_GT(all, 1 << 20);
  // One megabyte of leeway, since Keep counts only the text and not the time stamps and heads
  // around it.
  EXPECT_LT(all, 17 << 20);
  EXPECT_FALSE(Files::exists(LogConfig::LogPath() + "/old"));
}

TEST_F(LogFiles, OfEarlierRunsGoWhenTheServerHasTakenThem) {
  Preferences::set("key_LogConfig_Output", 2);
  Preferences::set("key_LogConfig_AutoUpload", 1);
  const std::string earlier = LogConfig::LogPath() + "/Log_20260503_080000.bin";
  int panels = 0;
  WebConnector::ShowNoNetwork = [&] { ++panels; };
  // Only the last answer is a success; an error status, another code and a body without a code
  // must all leave the file in place.
  const struct {
    Answer answer;
    bool stays;
  } cases[] = {
      {{500, ""}, true}, {{200, R"({"code":400})"}, true}, {{200, "{}"}, true}, {{200, R"({"code":0})"}, false}};
  for (const auto& [reply, stays] : cases) {
    // Written anew for each case, so that no case depends on what the one before has left.
    Files::write(earlier, "line");
    answer = [&](const Sent& sent) {
      // The token is granted in every case, otherwise the upload would go on waiting and the reply
      // under test would never be used.
      return sent.path == "/isg/token" ? Answer{200, R"({"code":0,"data":"token"})"} : reply;
    };
    WebConnector::GetToKen();
    Start();
    Log::Info("of this run");
    finish();
    EXPECT_EQ(Files::exists(earlier), stays) << reply.status << reply.body;
  }
  EXPECT_EQ(sent.back().authorization, "token");
  EXPECT_EQ(LogManager::LogFiles().size(), 1u) << "that of this run stays";
  EXPECT_EQ(panels, 0);
}

}  // namespace
}  // namespace app
