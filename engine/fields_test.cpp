#include "engine/fields.h"

#include <gtest/gtest.h>

#include <cmath>

namespace eng {
namespace {

enum class Kind { A, B };
struct Reply {
  int code = 0;
  std::string text;
  FIELDS(Record, code, text)
};
struct Place {
  std::string name;
  int rank = 0;
  FIELDS(Record, name, rank)
};
struct RankReply : Reply {
  std::vector<Place> data;
  Kind kind = Kind::A;
  bool open = true;
  float share = 0;
  FIELDS(Reply, data, kind, open, share)
};

TEST(Fields, ReadAndWriteRecords) {
  RankReply reply;
  ASSERT_TRUE(fromJson(
      reply, R"({"code": 0, "data": [{"name": "a", "rank": 2, "extra": [1]}, {"rank": 3}], "kind": 1, "text": null})"));
  EXPECT_TRUE(reply.data.size() == 2 && reply.data[1].rank == 3 && reply.kind == Kind::B && reply.open);
  EXPECT_EQ(
      toJson(reply),
      R"({"code":0,"text":"","data":[{"name":"a","rank":2},{"name":"","rank":3}],"kind":1,"open":true,"share":0})");
  Value rows;
  EXPECT_TRUE(getField(reply, "data", rows) && rows[0]["rank"].integer() == 2 && !getField(reply, "date", rows));
  EXPECT_TRUE(setField(reply, "text", "new") && reply.text == "new" && !setField(reply, "code", "0"));
}

TEST(Fields, AWrongTypeFailsTheWhole) {
  for (const char* wrong : {R"({"code": "0"})", R"({"code": null})", R"({"code": 3000000000})", R"({"text": 5})",
                            R"({"open": 1})", R"({"data": [{"rank": 1.5}]})", R"({"share": 1e300})", "[]", "{", ""}) {
    RankReply reply;
    EXPECT_FALSE(fromJson(reply, wrong)) << wrong;
  }
}

TEST(Value, RefusesWhatIsNotJson) {
  for (const char* wrong : {"01", "+1", ".5", "1.", "1e", "0x10", "NaN", "-", "1e999", "[1,]", "{\"a\":1,}", "{a:1}",
                            "\"\\x\"", "\"\\ud800\"", "\"\xff\"", "\"a\nb\"", "1 2", "nul", "'a'"}) {
    Value value;
    EXPECT_FALSE(parseJson(wrong, value)) << wrong;
  }
  Value value;
  EXPECT_FALSE(parseJson(std::string(100000, '[') + std::string(100000, ']'), value));
  EXPECT_TRUE(parseJson(std::string(100, '[') + std::string(100, ']'), value));
}

TEST(Value, KeepsNumbersTextsAndOrder) {
  const char* text = R"({"z":[1,-2.5,true,null,{}],"a":"奶牛\n\"x\"","big":9223372036854775807})";
  Value value;
  ASSERT_TRUE(parseJson(text, value));
  EXPECT_EQ(toJson(value), text);
  EXPECT_EQ(value["none"]["deeper"][3].text(), "");
  ASSERT_TRUE(parseJson("[1e300, 18446744073709551615]", value));
  EXPECT_EQ(value[0].integer(-1), -1);  // no whole number of ours
  EXPECT_EQ(value[1].integer(-1), -1);
  ASSERT_TRUE(parseJson(R"("\ud83d\ude00")", value));
  EXPECT_EQ(value.text(), "😀");
  EXPECT_EQ(toJson(Value(std::nan(""))), "null");
}

}  // namespace
}  // namespace eng
