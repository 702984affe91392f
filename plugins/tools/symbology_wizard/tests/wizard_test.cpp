#include <QCheckBox>
#include <QListWidget>
#include <QPainter>
#include <QSpinBox>
#include <QToolButton>

#include "barcode/testing/symbol_reader.h"
#include "common/testing/print_qt.h"
#include "model/document/database/testing/sample_databases.h"
#include "model/document/datasources/connections.h"
#include "model/document/values/value_text.h"
#include "model/document/widgets/counter.h"
#include "model/objects/barcodes/symbologies/linear.h"
#include "model/objects/barcodes/symbologies/matrix.h"
#include "model/objects/barcodes/symbologies/retail.h"
#include "model/objects/testing/rendering.h"
#include "model/objects/text/text.h"
#include "model/testing/document_fixture.h"
#include "model/testing/widget_fixture.h"
#include "packages/framework/interfaces/model_services.h"
#include "packages/framework/testing/window_review.h"
#include "plugins/tools/symbology_wizard/identifiers.h"
#include "plugins/tools/symbology_wizard/sources/data_tree.h"
#include "plugins/tools/symbology_wizard/symbology_plugin.h"
#include "plugins/tools/wizard_parts/testing/wizard_fixture.h"

namespace orv::bcwizard {
namespace {

using namespace testing;

QString ReadBack(TzelBarcode& barcode, const char* format) {
  constexpr double kZoom = 4;
  constexpr int kMargin = 40;
  const TRect box = barcode.GetPaintedBox(0, 0, kZoom);
  barq::testing::SymbolImage symbol(box.Right - box.Left + 2 * kMargin,
                                    box.Bottom - box.Top + 2 * kMargin);
  QImage image(symbol.Pixels(), symbol.Width(), symbol.Height(), symbol.Width(),
               QImage::Format_Grayscale8);
  QPainter canvas(&image);
  barcode.Paint(canvas, kMargin - box.Left, kMargin - box.Top, kZoom, 0, &kPaper);
  canvas.end();
  const auto read = barq::testing::ReadWithZXing(symbol, format);
  return read ? QString::fromStdString(read->Text) : "(unreadable)";
}

class SymbologyWizard : public WizardTest<TzelSymbologyWizard> {
 protected:
  template <typename T>
  T& AddBarcode() {
    auto& barcode = dynamic_cast<T&>(*Label().AddBarCodeObject(&T::kClass));
    barcode.SetBounds(20, 20, 0, 60);
    return barcode;
  }
  TzelText& AddText(const QString& content) {
    auto& text = AddObject<TzelText>(TzelLayoutObject::zelText, "Source");
    text.SetText(content);
    return text;
  }
  TzelDatasource& AddItems(const TSampleDatabase& database, const QString& query) {
    TzelDBConnection& connection = Label().CreateDBConnectionObject();
    connection.SetConnectionString(database.ConnectionString());
    TzelDatasource& datasource = connection.Datasources().Add();
    datasource.SetDatasourceName("Items");
    datasource.SetSQLText(query);
    return datasource;
  }
  TModalResult Run(TzelBarcode* barcode, const std::function<void(QDialog&)>& use) {
    Label().SetIsModified(false);
    return WizardTest::Run(barcode, [&](QDialog& window) {
      EXPECT_FALSE(Label().IsModified()) << "The wizard has only been opened";
      use(window);
    });
  }
  void Confirm(TzelBarcode& barcode, const std::function<void(QDialog&)>& use) {
    Run(&barcode, [&](QDialog& window) {
      use(window);
      window.accept();
    });
  }

  static void AddItem(const QDialog& window, const QString& title) {
    QListWidget& identifiers = *Shown<QListWidget>(window).at(0);
    identifiers.setCurrentItem(identifiers.findItems(title, Qt::MatchStartsWith).at(0));
    QTest::keyClick(&identifiers, Qt::Key_Return);
  }
  static void AddItem(const QDialog& window, const QString& title, const QString& value) {
    AddItem(window, title);
    QLineEdit* const edit = Shown<QLineEdit>(window).back();
    edit->selectAll();
    // QTest can only type ASCII characters.
    for (const QChar character : value) edit->insert(character);
  }
  // Links a field of the visible QR page to the entry. `which` is the field's index.
  static void LinkField(const QDialog& window, int which, const QString& entry) {
    QList<QToolButton*> buttons = Shown<QToolButton>(window);
    buttons.removeIf([](const QToolButton* button) { return button->text() != "..."; });
    UseDialog([&] { buttons.at(which)->click(); },
              [&](QDialog& list) {
                SelectRow(*list.findChild<QTreeWidget*>(), entry);
                list.accept();
              });
  }
};

TEST_F(SymbologyWizard, EveryGS1RowWithItsLongestValueIsReadBack) {
  auto& linear = AddBarcode<TzelBC_EAN128>();
  auto& matrix = AddBarcode<TzelBC_EANDatamatrix>();
  const TIdentifiers identifiers = IdentifiersFor(linear);
  ASSERT_GE(identifiers.Rows.size(), 150U);
  TzelBCConstructionItem& item = linear.GetBCConstruction().Add();
  for (const TIdentifier& row : identifiers.Rows) {
    static_cast<TConstructionItemValues&>(item) = row.Values;
    item.AI.replace(u'x', u'2');
    item.Data = QString(item.IsNumeric ? "2512311005" : "276Ab-9/Z.").repeated(3);
    item.Data.truncate(item.MaxLength - !item.CheckDigit.isEmpty());
    const QString text = item.GetDisplayAI(true);
    const QString stored = QString(text).remove(u'(').remove(u')');
    ASSERT_EQ(stored.size(), item.AI.size() + item.MaxLength);
    linear.SetText(text);
    matrix.SetText(text);
    EXPECT_EQ(ReadBack(linear, "Code128"), stored);
    EXPECT_EQ(ReadBack(matrix, "DataMatrix"), stored);
  }
}

TEST_F(SymbologyWizard, EachBarcodeGetsItsOwnCatalogue) {
  EXPECT_EQ(Service<IZelSymbologyWizardServices>()->FindSymbologyWizard("qrcode"), &Wizard);
  EXPECT_EQ(Wizard.StartWizard(&AddText("no barcode")), TModalResult::mrClose);
  const TIdentifiers shipping = IdentifiersFor(AddBarcode<TzelBC_EAN18>());
  ASSERT_EQ(shipping.Rows.size(), 1U);
  EXPECT_EQ(shipping.Rows[0].Title + shipping.Rows[0].Rule,
            "(00) SSCC18 numeric digits, fixed length.");

  auto& fact = AddBarcode<TzelBC_DataMatrix>();
  Confirm(fact, [](QDialog& window) {
    AddItem(window, "1P ", "A(1)");
    AddItem(window, "4L ", "D3EU");
  });
  EXPECT_EQ(fact.GetText(), "[)>[U:RS]06[U:GS]1PA(1)[U:GS]4LDE[U:RS][U:EOT]");
}

TEST_F(SymbologyWizard, TheCataloguesHaveTheirGermanAndStoreTheSameItems) {
  auto& card = AddBarcode<TzelBC_QR>();
  for (const TzelBarcode* const barcode : std::initializer_list<TzelBarcode*>{
           &AddBarcode<TzelBC_EAN128>(), &AddBarcode<TzelBC_PDF417>(), &card}) {
    UseLanguage("en_US");
    const std::vector<TIdentifier> english = IdentifiersFor(*barcode).Rows;
    UseLanguage("de_DE");
    for (int i = 0; const TIdentifier& row : IdentifiersFor(*barcode).Rows) {
      const TIdentifier& original = english[i++];
      EXPECT_EQ(row.Values.AI, original.Values.AI);
      if (row.Title == "Fax") continue;
      EXPECT_NE(barcode == &card ? row.Title : row.Hint,
                barcode == &card ? original.Title : original.Hint);
    }
  }
}

TEST_F(SymbologyWizard, ComposesGS1ItemsAndCancelRestoresThem) {
  auto& barcode = AddBarcode<TzelBC_EAN128>();
  TzelText& source = AddText("L7");
  barcode.GetDataLink()->SetVariable(&source);
  Confirm(barcode, [](QDialog& window) {
    AddItem(window, "(21)", "a(b");
    AddItem(window, "(01)", "095011x0153000");
    ActionOf(window, "actMoveUp").trigger();
    EXPECT_EQ(MessageOf([&] { AddItem(window, "(01)"); }),
              "The identifier 01 has already been added to the barcode!");
    window.findChild<QSpinBox*>()->setValue(3);
    AddItem(window, "(310x)");
    AddItem(window, "(10)");
    Click(window, "Datasource");
    SelectRow(*window.findChild<QTreeWidget*>(), "Source (L7)");
  });
  EXPECT_EQ(barcode.GetText(), "(01)09501101530003(21)ab(3103)095011(10)L7");
  EXPECT_EQ(barcode.GetDataLink()->Variable(), nullptr);

  // The designer gives the wizard a copy that does not lie on the label.
  const auto copy = MakeShape<TzelBC_EAN128>();
  copy->ObjectsDB = &Label();
  copy->Assign2(barcode, true);
  const QString before = XmlOf(*copy);
  Run(copy.get(), [](QDialog&) {});
  EXPECT_TRUE(XmlOf(*copy) == before);
  Run(copy.get(), [](QDialog& window) {
    for (int i = 0; i < 4; ++i) ActionOf(window, "actDelete").trigger();
    EXPECT_FALSE(ActionOf(window, "actDelete").isEnabled());
  });
  EXPECT_FALSE(Label().IsModified());
  source.SetText("L8");
  EXPECT_EQ(copy->GetText(), "(01)09501101530003(21)ab(3103)095011(10)L8");
}

TEST_F(SymbologyWizard, OKWithoutAChangeKeepsATextThatHasNoItems) {
  TzelText& source = AddText("L7");
  auto& linked = AddBarcode<TzelBC_DataMatrix>();
  linked.GetDataLink()->SetVariable(&source);
  auto& shipping = AddBarcode<TzelBC_EAN18>();
  shipping.SetText("00123456789012345675");
  auto& card = AddBarcode<TzelBC_QR>();
  card.SetText("https://example.org");
  for (TzelBarcode* const barcode :
       std::initializer_list<TzelBarcode*>{&linked, &shipping, &card}) {
    barcode->GetBCConstruction();
    const QString before = XmlOf(*barcode);
    Confirm(*barcode, [](QDialog&) {});
    EXPECT_TRUE(XmlOf(*barcode) == before);
    EXPECT_FALSE(Label().IsModified());
  }
}

// If the list shrank after the first click, the second click of a double click would miss its
// lowest row.
TEST_F(SymbologyWizard, TheListStaysAsItIsWhenItsFirstClickShowsTheExtension) {
  Run(&AddBarcode<TzelBC_EAN128>(), [](QDialog& window) {
    QListWidget& identifiers = *Shown<QListWidget>(window).at(0);
    const int height = identifiers.height();
    identifiers.setCurrentItem(identifiers.findItems("(310x)", Qt::MatchStartsWith).at(0));
    QCoreApplication::processEvents();
    EXPECT_TRUE(window.findChild<QSpinBox*>()->isVisible());
    EXPECT_EQ(identifiers.height(), height);
  });
}

TEST_F(SymbologyWizard, EveryQRTypeIsReadBackAndLeavesNothingToTheNext) {
  const struct {
    const char* Type;
    std::vector<std::pair<const char*, const char*>> Fields;
    int Items;
    const char* Read;
  } cases[] = {
      {"Wifi login", {{"SSID", "net"}, {"Password", "p;w"}}, 3, R"(WIFI:T:WPA;S:net;P:p\;w;;)"},
      {"Email", {{"To", "a@b.c"}, {"Subject", ""}, {"QRMessage", "Hi"}}, 3, "SMTP:a@b.c::Hi"},
      {"URL", {{"URL", "https://example.org"}}, 1, "https://example.org"},
      {"SMS", {{"Phone number", "12"}, {"QRMessage", "Go"}}, 2, "SMSTO:12:Go"},
      {"Contact (vcard)", {}, 0, "BEGIN:VCARD\nN:;;;;\nEND:VCARD"},
      {"Contact (vcard)",
       {{"Work country", "DE"},
        {"Work street", "Hof; 2: links"},
        {"First name", "Jörg"},
        {"Company", "Groß, Sohn"}},
       4,
       "BEGIN:VCARD\nORG:Groß, Sohn\nN:;Jörg;;;\nADR;WORK:;;Hof\\; 2: links;;;;DE\nEND:VCARD"},
      {"Phone", {{"Phone number", "+49"}}, 1, "TEL:+49"}};
  auto& barcode = AddBarcode<TzelBC_QR>();
  for (const auto& c : cases) {
    Confirm(barcode, [&](QDialog& window) {
      Choose(window, "Select data type", c.Type);
      Choose(window, "Encryption", "WPA");
      for (const auto& [caption, text] : c.Fields) {
        if (QString(c.Type).startsWith("Contact")) {
          AddItem(window, caption, text);
          continue;
        }
        QWidget& field = Control(window, caption);
        QMetaObject::invokeMethod(&field, "selectAll");
        QTest::keyClick(&field, Qt::Key_Delete);
        QTest::keyClicks(&field, text);
      }
    });
    EXPECT_EQ(ReadBack(barcode, "QRCode"), c.Read);
    EXPECT_EQ(barcode.GetBCConstruction().Count(), c.Items);
  }
  EXPECT_EQ(barcode.GetBCConstruction().GetItem(0).AI, "");

  Run(&barcode, [](QDialog& window) { Choose(window, "Select data type", "Contact (vcard)"); });
  EXPECT_EQ(barcode.GetBCConstruction().GetCompleteResult(), "TEL:+49");
}

TEST_F(SymbologyWizard, ALinkedQRFieldKeepsItsFrameUntilACategoryIsChosen) {
  auto& barcode = AddBarcode<TzelBC_QR>();
  TzelText& source = AddText("one");
  barcode.GetBCConstruction().SetWizardMode(TzelBarcodeWizardMode::bcwWifi);
  barcode.GetBCConstruction().Add();
  barcode.SetText("WIFI:T:WEP;S:;P:;;");
  Confirm(barcode, [](QDialog& window) { LinkField(window, 1, "Source (one)"); });
  source.SetText("two");
  EXPECT_EQ(barcode.GetText(), "WIFI:T:WEP;S:;P:two;;");
  Confirm(barcode, [](QDialog& window) { LinkField(window, 1, "Counters (0)"); });
  EXPECT_EQ(barcode.GetText(), "WIFI:T:WEP;S:;P:;;");
}

TEST_F(SymbologyWizard, TellsTheZerosThatPrintersPutInFrontOfACounter) {
  auto& counter = AddObject<TzelCounter>(TzelLayoutObject::zelCounter, "Number");
  counter.SetCurrentValue(1000);
  auto& formula = AddObject<TzelFormula>(TzelLayoutObject::zelFormula, "Joined");
  auto& step = AddStep(formula, TzelOperationType::optConcat, {"a/", ""});
  LinkOf(step, 1).SetVariable(&counter);
  const auto told = [](const QDialog& window) {
    QStringList lines;
    for (const QLabel* const label : Shown<QLabel>(window))
      lines += label->text().section("list write: ", 1);
    return lines.join(QString());
  };
  auto& card = AddBarcode<TzelBC_QR>();
  Confirm(card, [&](QDialog& window) {
    Choose(window, "Select data type", "URL");
    LinkField(window, 0, "Joined (a/1000)");
    EXPECT_EQ(told(window), "a/001000");
    LookAt("qr-zeros", window);
  });
  Run(&card, [&](QDialog& window) { EXPECT_EQ(told(window), "a/001000"); });
  EXPECT_FALSE(Label().IsModified());
  Run(&AddBarcode<TzelBC_EAN128>(), [&](QDialog& window) {
    AddItem(window, "(20)");
    Click(window, "Datasource");
    SelectRow(*window.findChild<QTreeWidget*>(), "Number (1000)");
    EXPECT_EQ(told(window), "") << "of fixed length";
    AddItem(window, "(21)");
    EXPECT_EQ(told(window), "(20)10(21)001000");
    LookAt("gs1-zeros", window);
  });
  EXPECT_EQ(counter.GetText(), "1000");
}

TEST_F(SymbologyWizard, TheTreeOpensADatasourceForItsFieldsAndRefusesTheBarcodeItself) {
  const TSampleDatabase database(TDatabaseKind::SQLite);
  TzelDatasource& datasource = AddItems(database, "SELECT id, code FROM items");
  auto& barcode = AddBarcode<TzelBC_QR>();
  barcode.SetText("x");
  TzelBCConstructionItem& item = barcode.GetBCConstruction().Add();

  TDataTree tree(&Label());
  tree.show();
  SelectRow(tree, barcode.Name() + " (x)");
  EXPECT_TRUE(MessageOf([&] { tree.LinkToCurrent(item.Datalink()); }).contains("from itself"));
  SelectRow(tree, "Items (0)").setExpanded(true);
  SelectRow(tree, "code (007)");
  ASSERT_TRUE(tree.LinkToCurrent(item.Datalink()));
  datasource.Dataset().Next();
  EXPECT_EQ(item.GetSourceText(), "0815");
}

TEST_F(SymbologyWizard, AGS1ElementOfSixDigitsTakesADateOfADatabase) {
  const TSampleDatabase database(TDatabaseKind::SQLite);
  AddItems(database, "SELECT packed FROM items");
  auto& barcode = AddBarcode<TzelBC_EAN128>();
  TzelBCConstructionItem& bestBefore = barcode.GetBCConstruction().Add();
  bestBefore.AI = "15";
  bestBefore.FixedLength = true;
  bestBefore.MaxLength = 6;

  TDataTree tree(&Label());
  tree.show();
  SelectRow(tree, "Items (0)").setExpanded(true);
  SelectRow(tree, "packed (" + ValueText(QDate(2031, 3, 4)) + ')');
  ASSERT_TRUE(tree.LinkToCurrent(bestBefore.Datalink()));
  EXPECT_EQ(barcode.GetBCConstruction().GetCompleteResult(), "(15)310304");
}

TEST_F(SymbologyWizard, EveryPageFitsASmallScreenAndCutsNoText) {
  AddText("L7");
  const std::pair<const char*, TzelBarcode&> barcodes[] = {
      {"gs1", AddBarcode<TzelBC_EAN128>()},
      {"sscc", AddBarcode<TzelBC_EAN18>()},
      {"fact", AddBarcode<TzelBC_PDF417>()},
  };
  auto& qr = AddBarcode<TzelBC_QR>();
  InEachLanguage([&] {
    for (const auto& [name, barcode] : barcodes) {
      Run(&barcode, [&](QDialog& window) {
        // In the list for GS1, one of these identifiers has a check digit and another has an
        // extension.
        QListWidget& identifiers = *Shown<QListWidget>(window).at(0);
        for (const int row : {0, 2, 3}) {
          identifiers.setCurrentRow(std::min(row, identifiers.count() - 1));
          if (row < identifiers.count()) QTest::keyClick(&identifiers, Qt::Key_Return);
        }
        if (const auto extended = identifiers.findItems("(310x)", Qt::MatchStartsWith);
            !extended.isEmpty())
          identifiers.setCurrentItem(extended[0]);
        LookAt(name, window);
      });
    }
    Run(&qr, [](QDialog& window) {
      auto& types = Control<QComboBox>(window, "Select data type");
      for (int i = 0; i < types.count(); ++i) {
        types.setCurrentIndex(i);
        emit types.activated(i);
        LookAt("qr" + QString::number(i), window);
      }
      UseDialog([&] { Shown<QToolButton>(window).at(0)->click(); },
                [](QDialog& list) { LookAt("variables", list); });
    });
  });
}

}  // namespace
}  // namespace orv::bcwizard
