#include <QClipboard>
#include <QGuiApplication>

#include "driver/ui/testing/test_printer.h"

namespace thermui::testing {

TEST(VariableBuilder, WritesEachKindOfExpression) {
  AddPlainTemplate(244, {"button 306"});
  const Script build = [](WindowDriver& builder) {
    const auto add = [&](int element) {
      builder.Choose(102, element);
      builder.Click(114);
    };
    EXPECT_EQ(builder.Text(115), "{I:,,,,}");
    builder.Type(104, "1x");
    builder.Type(105, "67");
    builder.Type(106, "999999");
    EXPECT_EQ(builder.Text(115), "{I:1,6,999999,,}");

    builder.Choose(101, "Sell by 2");
    for (const int element : {1, 2, 3}) add(element);
    builder.Choose(103, 1);
    builder.Type(105, "10");
    EXPECT_EQ(builder.Text(115), "{SB2:\"DDOOYY\",D,10}");
    builder.Photograph("294");

    builder.Choose(101, "Date / Time");
    builder.Type(118, "Y");
    builder.Click(114, {ExpectMessage("Invalid character")});
    builder.Type(118, QString(46, 'Z'));
    builder.Click(114);
    add(15);
    add(8);  // the text would become too long
    EXPECT_EQ(builder.Text(115), "{T:\"" + QString(46, 'Z') + "LLL\"}");

    builder.Choose(101, "Field prompt");
    builder.Type(104, "Weight");
    builder.Type(105, "5");
    builder.Click(117);
    EXPECT_EQ(QGuiApplication::clipboard()->text(), "{FP:\"Weight\",5}");
  };
  TestPrinter(Family(244)).DocumentSheet([&](WindowDriver& sheet) {
    sheet.TurnTo(244);
    sheet.Click(306, {build});
  });
}

}  // namespace thermui::testing
