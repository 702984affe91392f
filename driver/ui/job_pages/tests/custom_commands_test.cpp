#include "driver/ui/lists/custom_commands.h"
#include "base/safe_file.h"
#include "driver/ui/testing/test_printer.h"

namespace thermui::testing {

TEST(CustomCommandsPage, PutsEachCommandInItsPlaceWithItsControlBytes) {
  TestPrinter printer;
  const std::string odd =
      "\x1B"
      "A\r\n\t\rB\n\xA0\xC8\x7F";
  SetCustomCommand(printer.DevMode, 1, {CommandKind::Text, odd});
  printer.DocumentSheet([](WindowDriver& sheet) {
    const auto typed = [](const QString& text) {
      return [=](WindowDriver& editor) {
        if (!text.isEmpty()) editor.Type(101, text);
        editor.Click(kOk);
      };
    };
    sheet.TurnTo(kCustomCommandsPage);
    sheet.Click(105, {typed("")});
    sheet.Choose(109, "File");  // without entering a path
    sheet.Choose(102, "Document (data)");
    sheet.Choose(110, "Parsed Text");
    sheet.Click(105, {typed("a\nb")});
    sheet.Choose(102, "Page");
    sheet.Choose(109, "Text");
    sheet.Click(104, {typed(QString(120, 'x'))});
  });
  const auto& [plain, data] = printer.DevMode.Private.Commands;
  EXPECT_EQ(plain.Kinds[0], 0);
  EXPECT_EQ(plain.Texts[1], odd);
  EXPECT_STREQ(data.Texts[1], "a\r\nb");
  EXPECT_EQ(data.Kinds[1], 2);
  EXPECT_EQ(plain.Texts[2], std::string(79, 'x'));
  EXPECT_EQ(plain.Kinds[2], 3);
}

TEST(CustomCommandsPage, RefusesAPathThatWouldBeCut) {
  TestPrinter printer;
  const std::string file = printer.Root() / std::string(80, 'f');
  base::WriteFileSafely(file, "A");
  SetCustomCommand(printer.DevMode, 0, {CommandKind::File, "/old"});
  printer.DocumentSheet([&](WindowDriver& sheet) {
    sheet.TurnTo(kCustomCommandsPage);
    sheet.Click(104, {ChooseFile(file), ExpectMessage("79 characters")});
    sheet.Type(100, QString::fromStdString(file));
    sheet.Click(kOk, {ExpectMessage("79 characters")});
  });
  EXPECT_EQ(GetCustomCommand(printer.DevMode, 0).Text, "/old");
}

}  // namespace thermui::testing
