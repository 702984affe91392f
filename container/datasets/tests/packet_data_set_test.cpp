#include "container/datasets/packet_data_set.h"

#include <gmock/gmock.h>

#include "base/safe_file.h"
#include "base/testing/temporary_root.h"
#include "common/testing/print_qt.h"
#include "container/datasets/error.h"

namespace orv {
namespace {

// A data packet with a change log: record 2 was changed, record 5 deleted.
constexpr char kPacket[] =
    R"(<?xml version="1.0" standalone="yes"?>  <DATAPACKET Version="2.0"><METADATA><FIELDS>)"
    R"(<FIELD attrname="Key" fieldtype="i4" readonly="true" SUBTYPE="Autoinc"/>)"
    R"(<FIELD fieldname="My code" attrname="My_code" fieldtype="bin.hex" SUBTYPE="Text"/>)"
    R"(</FIELDS><PARAMS AUTOINCVALUE="7" CHANGE_LOG="3 2 8 4 0 2"/></METADATA><ROWDATA>)"
    R"(<ROW Key="3" My_code="a&#013;&#010;&#009;&lt;&#027;&#128;)"
    "\xE9"
    R"("/><ROW RowState="1" Key="2" My_code="old"/><ROW RowState="8" Key="2"/>)"
    R"(<ROW RowState="2" Key="5" My_code="gone"/></ROWDATA></DATAPACKET>)";

QString Listed(TDataSet& records) {
  QStringList texts;
  for (records.First(); !records.Eof(); records.Next())
    texts += records.FieldValues("Key;My code").toStringList().join('=');
  return texts.join(' ');
}

TEST(PacketDataSet, KeepsRecordsKeysAndFieldsThroughTheFile) {
  const base::testing::TemporaryFolder folder;
  base::WriteFileSafely(folder / "packet.xml", kPacket);
  for (const char* const expected : {"2= 3=a\r\n\t<\33€é", "2= 3=a\r\n\t<\33€é 7=Ω"}) {
    TPacketDataSet records(folder / "packet.xml");
    records.Open();
    EXPECT_EQ(Listed(records), expected);
    records.Append();
    records.SetFieldValues("My code", "Ω");
    records.Post();
    records.SaveToFile();
  }
  EXPECT_THAT(base::ReadWholeFile(folder / "packet.xml"),
              testing::AllOf(testing::HasSubstr(R"(fieldtype="i4" readonly="true")"),
                             testing::HasSubstr(R"(AUTOINCVALUE="9")")));
}

TEST(PacketDataSet, RefusesWhatIsNoPacket) {
  const base::testing::TemporaryFolder folder;
  for (const std::string_view bytes : {{}, {"<DATAPACKET/>"}, std::string_view(kPacket, 400)}) {
    base::WriteFileSafely(folder / "packet.xml", bytes);
    EXPECT_THROW(TPacketDataSet(folder / "packet.xml").Open(), EDataSetError);
  }
}

}  // namespace
}  // namespace orv
