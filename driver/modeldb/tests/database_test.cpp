#include <gtest/gtest.h>

#include <array>

#include "base/safe_file.h"
#include "base/testing/temporary_root.h"
#include "driver/modeldb/database/cdat.h"
#include "driver/modeldb/database/model_source.h"
#include "driver/modeldb/parameters/escape_slots.h"
#include "driver/modeldb/parameters/vocabulary.h"
#include "driver/modeldb/tests/model_library_fixture.h"
#include "driver/modeldb/text/ini_reader.h"

namespace thermdrv {
namespace {

using namespace std::literals;

class Database : public testing::Test {
 protected:
  TestModelLibrary FLibrary;
};

TEST_F(Database, FindsKeysInTheirSectionOnly) {
  FLibrary.UseModels({{"ONE",
                       {{"Barcodes", {{"Barcode1", "a"}, {"Barcode10", "b"}, {"Barcode2", "c"}}},
                        {"RFID1", {{"ID", "0"}}},
                        {"Resolution0", {{"Empty", ""}, {"Wide_bin", "1\0002\0"s}}},
                        {"\xC4rger", {{"K", "high"}}}}}});
  const struct {
    const char* Section;
    const char* Key;
    std::optional<std::string_view> Value;
  } cases[] = {
      {"Barcodes", "Barcode1", "a"},
      {"Barcodes", "Barcode10", "b"},
      {"Barcodes", "Barcode2", "c"},
      {"Barcodes", "Barcode15", std::nullopt},
      {"Barcodes", "ID", std::nullopt},
      {"barcodes", "Barcode1", std::nullopt},
      {"RFID1", "ID", "0"},
      {"Resolution0", "Empty", ""},
      {"Resolution0", "Wide_bin", "1\0002\0"sv},
      {"\xC4rger", "K", "high"},
      {"", "", std::nullopt},
      {"ZZZ", "K", std::nullopt},
  };
  for (const auto& c : cases)
    EXPECT_EQ(FindCDatValue(c.Section, c.Key, 1), c.Value) << c.Section << ' ' << c.Key;
  for (const int block : {-1, 0, 2, 104, 105}) EXPECT_FALSE(FindCDatValue("RFID1", "ID", block));
}

TEST_F(Database, CopiesWhatFits) {
  FLibrary.UseModels({{"ONE", {{"S", {{"K", "0123456789"}}}}}});
  std::array<char, 32> buffer;
  EXPECT_EQ(ReadCDatValue("S", "K", 1, buffer), 12);
  EXPECT_EQ(ReadCDatValue("S", "K", 1, std::span(buffer).first(5)), 6);
  EXPECT_STREQ(buffer.data(), "0123");
  EXPECT_NE(ReadCDatValue("S", "K", 1, {}), 0);
  EXPECT_EQ(ReadCDatValue("S", "L", 1, buffer), 0);
  EXPECT_STREQ(buffer.data(), "0123");
}

TEST_F(Database, BlocksThatContinueEachOtherEnd) {
  FLibrary.UseModels({{"ONE", {{"S", {{"#1", "TWO"}, {"#2", "THREE"}}}}},
                      {"TWO", {{"S", {{"#1", "ONE"}, {"#2", "three"}}}}},
                      {"THREE", {{"S", {{"#", "THREE"}, {"K", "found"}}}}}});
  EXPECT_EQ(FindCDatValue("S", "K", 1), "found");
  EXPECT_FALSE(FindCDatValue("S", "K", 2, CDatSearch::ModelBlock) == std::nullopt);
  EXPECT_FALSE(FindCDatValue("S", "missing", 1));
}

TEST_F(Database, DataFilesNameTheirModel) {
  FLibrary.UseModels({{"FIRST", {}}, {"TX300", {}}, {std::string(31, 'A'), {}}});
  const base::testing::TemporaryFolder folder;
  const auto file = [&](const char* name, const char* text) {
    base::WriteFileSafely(folder / name, text);
    FreeIniCache();
    return folder.Path().string() + "\\" + name;
  };
  const struct {
    std::string Path;
    int Block;
  } cases[] = {
      {"C:\\drivers\\tx300.dat", 2},
      {"tx300.old.dat", 2},
      {std::string(40, 'a') + ".dat", 3},
      {file("CUSTOM.DAT", "[FileInfo]\nBase=tx300\n"), 2},
      {file("LOST.DAT", "[FileInfo]\nBase=TX999\n"), 1},
      {"missing.dat", 1},
      {"", 1},
  };
  for (const auto& c : cases) EXPECT_EQ(ResolveModelSource(c.Path), c.Block) << c.Path;
  EXPECT_EQ(FindCDatBlockByName(""), 0);
}

TEST(Vocabulary, NamesAndNumbers) {
  EXPECT_EQ("PageWidth"_param, 300);
  EXPECT_EQ("Switch20"_param, 406);
  EXPECT_EQ("GDIColors"_param, 909);
  EXPECT_EQ(GetParamName(417), "Switch30");
  EXPECT_EQ(GetParamName(176), "<UNKNOWN>");
  EXPECT_EQ(GetParamName(-1), "<UNKNOWN>");
  EXPECT_EQ(GetParamIdByName("RecallModes"), 668);
  for (const char* none : {"pagewidth", "Data", "DeviceName", "", "zzz"})
    EXPECT_EQ(GetParamIdByName(none), -1) << none;
  EXPECT_EQ(GetStringParamIdByName("Data"), 670);
  EXPECT_EQ(GetStringParamIdByName("MultiHeadDarkness"), 508);
  EXPECT_EQ(GetStringParamIdByName("PageWidth"), -1);
  EXPECT_EQ("TestPrint"_slot, 43);
  EXPECT_EQ(GetEscapeSlotByName("EndCrcPage"), 78);
}

}  // namespace
}  // namespace thermdrv
