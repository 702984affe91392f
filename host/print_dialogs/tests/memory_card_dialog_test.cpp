#include "host/print_dialogs/memory_card_dialog.h"

#include <QDialogButtonBox>
#include <QPushButton>
#include <QRadioButton>

#include "host/print_dialogs/tests/dialogs_fixture.h"
#include "packages/framework/messages/host_message.h"

namespace orv {
namespace {

class MemoryCardDialogTest : public PrintDialogsFixture {
 protected:
  TzelDirectPrinterDevice& InstallWithBoard(int board) {
    Alter(QString("UPDATE ELECTRONIC SET ELECTRONIC_ID = %1 WHERE ID IN (8, 9)").arg(board));
    return Install("Printer 1");
  }
  std::optional<TUploadChoice> Use(const std::function<void(QDialog&)>& use) {
    std::optional<TUploadChoice> choice;
    UseDialog([&] { choice = ShowMemoryCardDlg(FOwner, FSettings, FDocument, FDevices); }, use);
    return choice;
  }

  static QStringList Targets(const QDialog& dialog) {
    QStringList texts;
    for (const auto* const button : dialog.findChildren<QRadioButton*>())
      if (button->isVisible()) texts += button->text();
    return texts;
  }
  static bool CanConfirm(const QDialog& dialog) {
    return dialog.findChild<QDialogButtonBox*>()->button(QDialogButtonBox::Ok)->isEnabled();
  }
  static QString TypeName(const QDialog& dialog, const QString& keys) {
    auto& edit = Named<QLineEdit>(dialog, "edFilename");
    edit.clear();
    QTest::keyClicks(&edit, keys);
    return edit.text();
  }
};

TEST_F(MemoryCardDialogTest, StoresInThePrinterAndWantsAFolderForATemplate) {
  InstallWithBoard(9);
  const QString name(50, u'a');
  const auto choice = Use([&](QDialog& dialog) {
    EXPECT_EQ(TypeName(dialog, "*" + name + "b"), name);
    EXPECT_TRUE(CanConfirm(dialog));
    Click(dialog, "Generate replace template");
    EXPECT_FALSE(CanConfirm(dialog));
    Named<QLineEdit>(dialog, "edtTemplateFile").setText("/templates");
    Named<QSpinBox>(dialog, "seQuantity").setValue(3);
    dialog.accept();
  });
  ASSERT_TRUE(choice);
  const TzelPrintQty& qty = choice->Qty;
  EXPECT_EQ(qty.OutputMode, TzelOutputMode::StoreInPrinter);
  EXPECT_EQ(qty.OutputFolder + qty.OutputFileName, "/templates" + name);
  EXPECT_EQ(qty.MemoryDevice, TzelDeviceMemory::zelmIFFS);
  EXPECT_TRUE(qty.GenerateReplaceTemplate && !qty.DontCheckExistingData);
  EXPECT_EQ(FLabel.LayoutProperties().StandaloneName(), name);

  EXPECT_EQ(qty.Quantity, 3);
  FLabel.SetFileName("other.zel");
  Use([](QDialog& dialog) { EXPECT_EQ(Named<QSpinBox>(dialog, "seQuantity").value(), 1); });
}

TEST_F(MemoryCardDialogTest, OldPrinterTakesShortCapitalNamesAndNeedsItsCard) {
  TzelDirectPrinterDevice& printer = InstallWithBoard(4);
  Connect();
  const auto choice = Use([&](QDialog& dialog) {
    EXPECT_EQ(Targets(dialog), (QStringList{"Card reader", "File"}));
    printer.GetDeviceStatus()->SetMemoryCardType(TzelDeviceMemory::zelmCF);
    SendMessage(&dialog, {WM_DEVICESTATUSCHANGED, TDeviceID{printer.ID()}});
    EXPECT_EQ(Targets(dialog), (QStringList{"Card reader", "File", "Printer"}));
    EXPECT_GT(Named<QComboBox>(dialog, "cmbMemory").count(), 1);

    EXPECT_EQ(TypeName(dialog, "ab1 .2345678"), "AB123456");
    Click(dialog, "Card reader");
    Click(dialog, "Format card");
    EXPECT_FALSE(CanConfirm(dialog));
    Named<QLineEdit>(dialog, "ebFolderSelect").setText("/card");
    dialog.accept();
  });
  ASSERT_TRUE(choice);
  EXPECT_EQ(choice->Qty.OutputMode, TzelOutputMode::CardFolder);
  EXPECT_TRUE(choice->Qty.FormatCard && choice->Qty.DontCheckExistingData);
  EXPECT_EQ(FSettings.Ini().ReadString("frmMemoryCard", "ebFolderSelect.Text"), "/card");
}

TEST_F(MemoryCardDialogTest, NameThatHoldsAFolderIsRefusedWhereverItCameFrom) {
  InstallWithBoard(9);
  FLabel.LayoutProperties().SetStandaloneName("../x");
  EXPECT_FALSE(Use([](QDialog& dialog) {
    Click(dialog, "File");
    Named<QLineEdit>(dialog, "ebFolderSelect").setText("/labels");
    EXPECT_FALSE(CanConfirm(dialog));
    auto& name = Named<QLineEdit>(dialog, "edFilename");
    name.setText("a.b c");
    EXPECT_TRUE(CanConfirm(dialog));
    name.insert("\\y");
    EXPECT_FALSE(CanConfirm(dialog));
    dialog.accept();
  }));
}

TEST_F(MemoryCardDialogTest, DatabaseNeedsItsTableAndFieldsAndHasANameOfItsOwn) {
  InstallWithBoard(2);
  const TzelDBLabelStorage& storage = Connect().DBConnection().LabelStorage();
  FLabel.LayoutProperties().SetStandaloneName("card");
  const QString name(128, u'N');
  const auto choice = Use([&](QDialog& dialog) {
    EXPECT_EQ(Targets(dialog), (QStringList{"Card reader", "File", "Database"}));
    Click(dialog, "Database");
    EXPECT_EQ(TypeName(dialog, name + "X"), name);
    Click(dialog, "File");
    EXPECT_EQ(Named<QLineEdit>(dialog, "edFilename").text(), "CARD");
    Click(dialog, "Database");
    Choose(Named<QComboBox>(dialog, "cmbTable"), "items");
    Choose(Named<QComboBox>(dialog, "cmbNameField"), "code");
    EXPECT_FALSE(CanConfirm(dialog));
    Choose(Named<QComboBox>(dialog, "cmbLabelField"), "name");
    dialog.accept();
  });
  ASSERT_TRUE(choice);
  EXPECT_EQ(choice->Qty.OutputMode, TzelOutputMode::Database);
  EXPECT_EQ(choice->Qty.OutputFileName, name);
  EXPECT_EQ(storage.TableName() + storage.NameField() + storage.LabelField(), "itemscodename");
}

}  // namespace
}  // namespace orv
