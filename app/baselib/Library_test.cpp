/*
 * Checks the stored JSON shapes, the digests, the cipher and the versions against fixed values,
 * including input that has to be refused. These tests call the functions directly, except for one
 * that starts the service on a temporary folder and asks it for a token with the right key and
 * with a wrong one.
 */
#include <gtest/gtest.h>

#include <map>

#include "app/baselib/Digest.h"
#include "app/baselib/Json.h"
#include "engine/files.h"
#include "service/Server.h"

namespace app {

TEST(Json, StoredShapes) {
  const std::map<std::string, int> ages = {{"a", 1}, {"b", 2}};
  EXPECT_EQ(Json::DicToJson(ages), R"({"keys":["a","b"],"values":[1,2]})");
  std::map<std::string, int> back;
  // Three keys meet two values, so the list of keys is cut to two and "surplus" is dropped.
  EXPECT_TRUE(Json::DicFromJson(R"({"keys": ["a", "b", "surplus"], "values": [1, 2]})", back));
  EXPECT_EQ(back, ages);
  EXPECT_FALSE(Json::DicFromJson("[]", back));
  EXPECT_FALSE(Json::DicFromJson(R"({"keys": ["a", "a"], "values": [1, 2]})", back));
  EXPECT_EQ(Json::ListToJson(std::vector<int>()), R"({"target":[]})");
  std::vector<int> list;
  EXPECT_TRUE(Json::ListFromJson("[3, 4]", list));
  EXPECT_EQ(list, (std::vector{3, 4}));
}

TEST(Digest, PublishedValues) {
  EXPECT_EQ(MD5::encode(""), "d41d8cd98f00b204e9800998ecf8427e");
  EXPECT_THROW(MD5::encodeFile("/absent"), std::runtime_error);
  EXPECT_EQ(UUID::Create().size(), 32u);
  EXPECT_NE(UUID::Create(), UUID::Create());
}
TEST(DESHelper, PublishedValues) {
  // One block of the well-known example, then the block that fills up.
  const std::string key = "\x13\x34\x57\x79\x9B\xBC\xDF\xF1", text = "\x01\x23\x45\x67\x89\xAB\xCD\xEF";
  // Ten Base64 characters carry 60 bits, all from the first block of 64. The eleventh would
  // already mix in bits of the second.
  EXPECT_EQ(DESHelper::Encrypt(text, key).substr(0, 10), "hegTVA8KtA");  // 85 E8 13 54 0F 0A B4 05
  // Padding turns the empty text into one block of 8 bytes, which makes 12 characters in Base64.
  EXPECT_EQ(DESHelper::Encrypt("", key).size(), 12u);
  EXPECT_EQ(DESHelper::Decrypt("93a1a722f23f5b6d503c97b3eb3271eb", "AB123456"), "hello 星");
  EXPECT_THROW(DESHelper::Encrypt("text", "short"), std::invalid_argument);
  EXPECT_THROW(DESHelper::Decrypt("xy", key), std::invalid_argument);
  // The block does decipher, but its last byte is no valid padding, so the final step fails.
  EXPECT_THROW(DESHelper::Decrypt("85E813540F0AB405", key), std::runtime_error);
}

TEST(DESHelper, TheServiceHoldsTheSameKey) {
  const std::string folder = testing::TempDir() + "key", key = "AB123456";
  // The newline at the end belongs to the test: the service has to find the key in spite of it.
  Files::write(folder + "/builtin/Data/shared_key.txt", key + "\n");
  service::Server server({.content = folder});
  const auto ask = [&](const std::string& with) {
    Value reply;
    parseJson(server.answer("isg/token/get", R"({"userId":")" + DESHelper::Encrypt(UUID::Create(), with) + "\"}"),
              reply);
    return reply["code"].number();
  };
  EXPECT_EQ(ask(key), 0);
  // DES ignores the lowest bit of each key byte, so a wrong key must differ in more than that, as
  // X and Y do from A and B.
  EXPECT_NE(ask("XY123456"), 0);
  Files::remove(folder);
}

TEST(Version, ParseAndCompare) {
  const char* const cases[][2] = {
      {"2_3_1", "2.3.1"}, {"2.3", "2.3.0"}, {"x.1.2.9", "0.1.2"}, {"", "0.0.0"}, {"1.99999999999.2x", "1.0.0"}};
  for (const auto& [text, version] : cases) EXPECT_EQ(Version::ParseFrom(text).ToString(), version);
  EXPECT_EQ(Version::ParseFrom(-1, 2, -3).ToString(), "0.2.0");
  EXPECT_EQ(Version::ParseFrom(DateTime{1715342400}).ToString(), "1.7.15342400");
  // Parts compare as numbers; as plain text, "1.10.0" would come before "1.9.9".
  EXPECT_EQ(Version::ParseFrom("1.10.0").Compare(Version::ParseFrom("1.9.9")), 1);
}

}  // namespace app
