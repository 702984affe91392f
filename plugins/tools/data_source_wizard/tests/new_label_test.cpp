// Follows a database field from an empty label through the wizard's dialogs to the bytes that a
// printer receives.
#include <QPlainTextEdit>
#include <QTableWidget>

#include "host/printing/document_device.h"
#include "model/devices/list/devices.h"
#include "model/devices/ports/tcp_port.h"
#include "model/devices/printer/direct_printer.h"
#include "model/document/database/connection_string.h"
#include "model/objects/text/text.h"
#include "packages/framework/interfaces/device_services.h"
#include "packages/framework/printing/print_qty.h"
#include "platform/testing/loopback_printer.h"
#include "plugins/tools/data_source_wizard/tests/data_source_fixture.h"

namespace orv::testing {
namespace {

using enum TDatabaseKind;

class NewLabelFrom : public DataSourceWizard {
 protected:
  NewLabelFrom()
      : DataSourceWizard({"QuillanCommKernel.bpl", "QuillanSpooler.bpl", "QuillanDriver.bpl"}) {}

  static void Link(QDialog& window, const char* provider, const char* field, const QString& path) {
    Browse(window, 0, [&](QDialog& link) {
      Choose(link, "Provider", provider);
      Type(link, field, path);
      EXPECT_EQ(MessageOf([&] { Click(link, "Test connection"); }), "The connection works.");
      link.accept();
    });
  }

  static QString PathOf(const TSampleDatabase& database) {
    return TConnectionString(database.ConnectionString()).Value(u"Data Source");
  }

  // Creates a connection on the wizard's page `page`, and a query of its first table.
  void UseWizard(const char* page, const std::function<void(QDialog&)>& connect) {
    Run({}, [&](QDialog& window) {
      SelectRow(*window.findChild<QTreeWidget*>(), page);
      Press(window, "Add connection");
      const int query = page == QString("Access connection") ? 2 : 1;
      EXPECT_EQ(MessageOf([&] { Press(window, "...", query); }),
                "A connection string must be defined first");
      connect(window);
      Browse(window, query, [&](QDialog& builder) {
        TickFirstTable(builder);
        Click(builder, "Preview 100 records");
        const auto& preview = *builder.findChild<QTableWidget*>();
        EXPECT_GT(preview.rowCount(), 0);
        QTest::keyClick(builder.findChild<QPlainTextEdit*>(), Qt::Key_Space);
        EXPECT_EQ(preview.rowCount(), 0);
        builder.accept();
      });
      window.accept();
    });
    EXPECT_TRUE(Document->IsModified());
  }

  TzelCustomDevice& AddPrinter() {
    constexpr int kPlainModel = 104;
    auto& device = static_cast<TzelDirectPrinterDevice&>(
        *Devices().New(TzelDeviceType::zeldtDirectPrinter, kPlainModel));
    device.SetBidir(false);
    device.CreateDevicePortType(QString(TzelTCPDevicePort::kClass.Name));
    auto& port = dynamic_cast<TzelTCPDevicePort&>(*device.Port());
    port.SetIPAddr(QString::fromStdString(Printer.Address()));
    port.SetIPPort(Printer.Port());
    AddDocumentDevice(Label(), device);
    Label().Devices().SetCurrentDeviceIndex(0);
    return device;
  }

  // Prints all records with a text that shows the field, and checks the printed values and their
  // order.
  void ExpectPrinted(const QString& field, const std::string& pattern) {
    TzelDatalink& link = *AddObject<TzelText>(TzelLayoutObject::zelText, "Shown").GetDataLink();
    link.SetZelDatasource(Connections().GetActiveDatasource());
    link.SetFieldName(field);
    TzelPrintQty qty;
    qty.PrintDatabase = true;
    auto& driver = *qobject_cast<IZelDriverPlugin*>(
        Service<IZelDriverServices>()->FindDeviceDriver("TzelDirectPrinterDevice"));
    ASSERT_EQ(driver.TranslateDocument(Document, AddPrinter(), qty, {}), 0);
    ASSERT_TRUE(QTest::qWaitFor([&] { return !Printer.WaitForJobs(0).empty(); }, 30'000));
    EXPECT_THAT(Printer.WaitForJobs(1), ::testing::ElementsAre(::testing::ContainsRegex(pattern)));
  }
  void ExpectItemsPrinted() { ExpectPrinted("name", "pfel.*It's.*Pear"); }

  platform::testing::LoopbackPrinter Printer;
};

TEST_F(NewLabelFrom, AnSQLiteFile) {
  UseWizard("OLE DB connections", [&](QDialog& window) {
    Link(window, "SQLite database", "Database file", PathOf(Database));
  });
  ExpectItemsPrinted();
}

TEST_F(NewLabelFrom, ATextFile) {
  const TSampleDatabase folder(Csv);
  UseWizard("OLE DB connections",
            [&](QDialog& window) { Link(window, "Text files (CSV)", "Folder", PathOf(folder)); });
  ExpectItemsPrinted();
}

TEST_F(NewLabelFrom, AWorkbook) {
  const TSampleDatabase workbook(Xlsx);
  UseWizard("Excel connection",
            [&](QDialog& window) { Type(window, "Excel file", PathOf(workbook)); });
  ExpectItemsPrinted();
}

TEST_F(NewLabelFrom, AServerBehindADataLinkFile) {
  const TSampleDatabase server(PostgreSQL);
  WriteBytes(server.Path("stock.udl"), "[oledb]\r\n" + server.ConnectionString().toUtf8());
  UseWizard("OLE DB connections", [&](QDialog& window) {
    Link(window, "Data link file (.udl)", "Data link file", server.Path("stock.udl"));
  });
  ExpectItemsPrinted();
}

TEST_F(NewLabelFrom, AnAccessFile) {
  const QString fileName = Database.Path("stock.mdb");
  ASSERT_EQ(QProcess::execute("/usr/bin/python3", {ACCESS_WRITER, fileName}), 0);
  UseWizard("Access connection", [&](QDialog& window) { Type(window, "Access file", fileName); });
  ExpectPrinted(Connections().GetActiveDatasource()->GetFieldsList().front().Name(),
                "376104250021234569");
}

}  // namespace
}  // namespace orv::testing
