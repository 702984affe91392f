// A label of 100 by 50 millimetres on a printer, for tests and benchmarks of the export, with short
// functions that add objects. Lengths are in millimetres.
#pragma once

#include <QSqlDatabase>
#include <QSqlQuery>

#include "base/testing/temporary_root.h"
#include "common/files/host_path.h"
#include "drawing/geometry/convert.h"
#include "export/quillan_export.h"
#include "model/devices/catalogue/catalogues.h"
#include "model/devices/list/devices.h"
#include "model/devices/printer/direct_printer.h"
#include "model/start.h"
#include "model/testing/label_objects.h"
#include "packages/framework/documents/document.h"
#include "packages/framework/printing/print_qty.h"

namespace orv {

struct TStartedCatalogues {
  TStartedCatalogues() {
    StartModel();
    OpenCatalogues();
  }
  TStartedCatalogues(const TStartedCatalogues&) = delete;
  ~TStartedCatalogues() {
    CloseCatalogues();
    StopModel();
  }
};

struct TSampleLabel {
  // Keys of printer models in the devices catalogue.
  static constexpr int kModel203 = 107;
  static constexpr int kModel300 = 104;
  static constexpr int kModel600 = 110;
  static constexpr int kLeftModel = 124;
  static constexpr int kColorModel = 182;

  TSampleLabel() {
    Label.Devices().SetDevicesDBConnection(kDevicesConnection);
    UsePrinter(kModel300);
    Label.GetActiveLayer();
  }

  // Makes a new printer of that model the current device, without comments and accessories.
  TzelDirectPrinterDevice& UsePrinter(int model) {
    TzelDevices& devices = Label.Devices();
    devices.SetCurrentDevice(devices.New(TzelDeviceType::zeldtDirectPrinter, model));
    Printer().SetAllowComments(false);
    Printer().Options().Clear();
    return Printer();
  }
  TzelDirectPrinterDevice& Printer() {
    return static_cast<TzelDirectPrinterDevice&>(*Label.Devices().GetCurrentDevice());
  }

  template <typename T>
  T& Add(const QString& name = {}) {
    T& added = testing::AddShape<T>(Label);
    if (!name.isEmpty()) added.SetName(name);
    return added;
  }

  // Adds a text without kerning, with its reference point at `at`.
  TzelText& AddText(const QString& name, const QString& content, TPointF at = {10, 20}) {
    auto& text = Add<TzelText>(name);
    text.SetKerning(false);
    text.TextFont().SetHeight(4);
    text.SetText(content);
    MoveRefPoint(text, at);
    return text;
  }

  static void MoveRefPoint(TZWDeShapeBase& shape, TPointF to) {
    const TPointF move = TZWDeUtils::MMToInternalUnits(to) - shape.RefPoint();
    shape.MoveBy(move.x, move.y);
  }

  TzelPicture& AddPicture(const QString& name, const QImage& image, const TRectF& bounds) {
    auto& picture = Add<TzelPicture>(name);
    picture.Picture().Picture().SetImage(image);
    picture.Picture().SetKeepRatio(false);
    picture.SetBounds(TZWDeUtils::MMToInternalUnits(bounds));
    return picture;
  }

  // Adds an open query on a new SQLite file, whose fields are called A, B and so on, and has the
  // request print its records.
  TzelDatasource& AddRecords(const QList<QVariantList>& rows,
                             TzelKindOfDBSource kind = TzelKindOfDBSource::zelkofOleDB) {
    WriteTable(PathOf("records.db"), rows);
    TzelDBConnection& connection = Label.CreateDBConnectionObject();
    connection.SetKindOfConnection(kind);
    connection.SetConnectionString("Provider=SQLite;Data Source=" + PathOf("records.db"));
    TzelDatasource& source = connection.Datasources().Add();
    source.SetQuillanName("ART");
    source.SetSQLText("SELECT * FROM items");
    source.Open();
    Qty.PrintDatabase = kind == TzelKindOfDBSource::zelkofOleDB;
    return source;
  }

  static void Link(IzelLinkedClient& client, TzelDatasource& source, const QString& field) {
    client.GetDataLink()->SetZelDatasource(&source);
    client.GetDataLink()->SetFieldName(field);
  }
  static void Link(IzelLinkedClient& client, TZWDeShapeBase& source) {
    client.GetDataLink()->SetVariable(&source);
  }

  QString PathOf(const QString& name) const { return FromHostPath(Folder.Path()) + u'/' + name; }

  // Translates the label and fills Export. Works on Done, a copy of the print request, so that Qty
  // can be used again.
  int Translate(TzelDriverStream* stream = nullptr) {
    Export.Clear();
    Done = Qty;
    return Export.PrintDocument(stream, Document, Done, nullptr);
  }

  const base::testing::TemporaryRoot Root;
  const base::testing::TemporaryFolder Folder;
  const TStartedCatalogues Catalogues;
  TzelDocument Document;
  TzelObjectsDB& Label = Document.ObjectsDB();
  TzelPrintQty Qty;
  TzelPrintQty Done;
  TQuillanExport Export;

 private:
  static void WriteTable(const QString& fileName, const QList<QVariantList>& rows) {
    QStringList fields;
    for (qsizetype i = 0; i < rows.front().size(); ++i) fields += QChar(u'A' + int(i));
    {
      QSqlDatabase database = QSqlDatabase::addDatabase("QSQLITE", fileName);
      database.setDatabaseName(fileName);
      database.open();
      database.transaction();
      QSqlQuery query("CREATE TABLE items (" + fields.join(" TEXT,") + " TEXT)", database);
      query.prepare("INSERT INTO items VALUES (" + QStringList(fields.size(), "?").join(u',') +
                    u')');
      for (const QVariantList& row : rows) {
        for (const QVariant& value : row) query.addBindValue(value);
        query.exec();
      }
      database.commit();
    }
    QSqlDatabase::removeDatabase(fileName);
  }
};

}  // namespace orv
