#include "drawing/xml/xml_values.h"

#include <gtest/gtest.h>

namespace orv::xml {
namespace {

enum class Fruit { Apple, Pear, Plum };

TEST(XmlValues, WritesEachKindInItsForm) {
  pugi::xml_document document;
  const pugi::xml_node shape = document.append_child("Shape");
  Write(shape, "Name", "a < b");
  Write(shape, "Visible", true);
  Write(shape, "Width", 0.2f);
  Write(shape, "Half", -2.5);
  Write(shape, "Count", -7);
  Write(shape, "Style", Fruit::Plum);
  Write(shape, "Color", clWindowText);
  EXPECT_EQ(ToText(shape),
            "<Shape><Name>a &lt; b</Name><Visible>1</Visible><Width>0.200000002980232</Width>"
            "<Half>-2.5</Half><Count>-7</Count><Style>2</Style><Color>-16777208</Color></Shape>");
  EXPECT_EQ(ReadReal(shape, "Width", 0.0f), 0.2f);
  EXPECT_EQ(ReadColor(shape, "Color", clNone), clWindowText);
}

TEST(XmlValues, KeepsTextsAsTheyWereWritten) {
  for (const QString& text :
       {QString("one\r\ntwo\n\tthree\r"), QString("  "), QString("Größe 漢 \"&'")}) {
    pugi::xml_document document;
    Write(document.append_child("Shape"), "Text", text);
    pugi::xml_document read;
    ASSERT_TRUE(Parse(read, ToText(document)));
    EXPECT_EQ(ReadText(read.child("Shape"), "Text"), text);
  }
}

TEST(XmlValues, FallsBackWhereNoValueStands) {
  pugi::xml_document document;
  ASSERT_TRUE(Parse(document,
                    "<a><Empty/><Word>maybe</Word><Far>1e39</Far><Big>70000</Big><Padded> 12 "
                    "</Padded><Nan>nan</Nan></a>"));
  const pugi::xml_node a = document.child("a");
  EXPECT_EQ(ReadInteger(a, "Missing", 5), 5);
  EXPECT_EQ(ReadInteger(a, "Empty", 5), 0);
  EXPECT_EQ(ReadInteger(a, "Word", 5), 5);
  EXPECT_EQ(ReadInteger(a, "Padded", 5), 12);
  EXPECT_EQ(ReadInteger<int16_t>(a, "Big", 5), 5);
  EXPECT_EQ(ReadReal(a, "Far", 1.5f), 1.5f);
  EXPECT_EQ(ReadReal(a, "Nan", 1.5), 1.5);
  EXPECT_TRUE(ReadBool(a, "Word", true));
  EXPECT_FALSE(ReadBool(a, "Empty", true));
  EXPECT_EQ(ReadText(a, "Empty", "other"), "");
  EXPECT_EQ(ReadOrdinal(a, "Padded", Fruit::Pear, Fruit::Plum), Fruit::Pear);
}

}  // namespace
}  // namespace orv::xml
