/*
 * Starts a real server on a folder with one ten-byte film and asks for it over HTTP with different
 * Range headers. Status, Content-Range and body are joined into one string for each case and
 * compared with the expected answer.
 */
#include <gtest/gtest.h>
#include <httplib.h>

#include "engine/files.h"
#include "service/Server.h"

namespace app::service {

TEST(FilmRanges, AreCutToTheFile) {
  const std::string data = eng::Files::temporaryPath("films");
  eng::Files::write(data + "/film/own.mp4", "0123456789");
  Server server({.data = data});
  server.start();
  httplib::Client player("127.0.0.1", server.port());
  player.set_read_timeout(120);
  const struct {
    // An empty range sends no Range header. An answer without Content-Range keeps both spaces
    // around the gap, as in "200  0123456789".
    std::string path, range, answer;
  } cases[] = {{"own.mp4", "", "200  0123456789"},
               {"own.mp4", "2-4", "206 bytes 2-4/10 234"},
               {"own.mp4", "7-", "206 bytes 7-9/10 789"},
               {"own.mp4", "-2", "206 bytes 8-9/10 89"},
               {"own.mp4", "8-99", "206 bytes 8-9/10 89"},
               {"own.mp4", "10-", "416 bytes */10 "},
               {"none.mp4", "0-", "404  "},
               {"../service.db", "", "404  "}};
  for (const auto& [path, range, answer] : cases) {
    const auto reply =
        player.Get("/film/" + path, range.empty() ? httplib::Headers{} : httplib::Headers{{"Range", "bytes=" + range}});
    ASSERT_TRUE(reply) << range;
    EXPECT_EQ(std::to_string(reply->status) + " " + reply->get_header_value("Content-Range") + " " + reply->body,
              answer);
  }
  eng::Files::remove(data);
}

}  // namespace app::service
