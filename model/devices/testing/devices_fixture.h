// A fixture for tests of devices: starts the label model, opens the built catalogues and has a
// device list.
#pragma once

#include <gmock/gmock.h>

#include <QSqlDatabase>
#include <QSqlError>
#include <QSqlQuery>

#include "base/testing/temporary_root.h"
#include "common/testing/print_qt.h"
#include "drawing/xml/xml_values.h"
#include "model/devices/catalogue/catalogues.h"
#include "model/devices/list/devices.h"
#include "model/devices/printer/direct_printer.h"
#include "model/start.h"

namespace orv {

// Keys of printer models in the devices catalogue.
enum TSampleModel {
  kPlainModel = 104,  // ORV T104/300
  kPeelingModel = 114,
  kTextileModel = 154,
  kTwoSidedModel = 180,
  kTwoColourModel = 182,
  kMobileModel = 203,
  kFibreLaserModel = 301,
  kDiodeLaserModel = 302,
};
enum TSampleOption {
  kTearOffOption = 101,
  kCutterOption = 103,
  kApplicatorOption = 106,
  kBlowerOption = 107,
  kLabelMarkerOption = 123,
};

class DevicesFixture : public ::testing::Test {
 protected:
  DevicesFixture() {
    StartModel();
    OpenCatalogues();
    FDevices.SetDevicesDBConnection(kDevicesConnection);
  }
  ~DevicesFixture() override {
    CloseCatalogues();
    StopModel();
  }

  template <typename Device = TzelDirectPrinterDevice>
  Device& New(int model = kPlainModel) {
    TzelCustomDevice* const device = FDevices.New(&Device::kClass);
    device->SetModelID(model);
    return static_cast<Device&>(*device);
  }

  // Runs a statement on the test's copy of the devices catalogue, for cases that no shipped model
  // has.
  void Alter(const QString& statement) {
    const QString connection = QStringLiteral("altering");
    {
      QSqlDatabase database = QSqlDatabase::addDatabase(QStringLiteral("QSQLITE"), connection);
      database.setDatabaseName(QSqlDatabase::database(kDevicesConnection).databaseName());
      ASSERT_TRUE(database.open());
      QSqlQuery query(database);
      ASSERT_TRUE(query.exec(statement)) << query.lastError().text().toStdString();
    }
    QSqlDatabase::removeDatabase(connection);
  }

  // Parses XML and returns its root element, which lives until the next call.
  pugi::xml_node Parse(const QByteArray& text) {
    EXPECT_TRUE(xml::Parse(FParsed, text));
    return FParsed.first_child();
  }

  static QByteArray Saved(const auto& item) {
    pugi::xml_document document;
    item.SaveToXML(document.append_child("Root"));
    return xml::ToText(document);
  }

  const base::testing::TemporaryRoot FRoot;
  TzelDevices FDevices;

 private:
  pugi::xml_document FParsed;
};

}  // namespace orv
