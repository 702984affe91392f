// Tests the built catalogues with the queries of the program's windows, and how the catalogues are
// installed.
#include <QImage>
#include <QSqlRecord>

#include "base/installed_folder.h"
#include "common/computer/system_folders.h"
#include "common/files/host_path.h"
#include "container/datasets/error.h"
#include "model/devices/testing/devices_fixture.h"

namespace orv {
namespace {

namespace fs = std::filesystem;

class Catalogues : public DevicesFixture {
 protected:
  static std::vector<QSqlRecord> Ask(const QString& connection, const char* statement,
                                     int parameter = 0) {
    QSqlQuery query(QSqlDatabase::database(connection));
    EXPECT_TRUE(query.prepare(statement)) << query.lastError().text().toStdString();
    if (parameter != 0) query.bindValue(0, parameter);
    EXPECT_TRUE(query.exec()) << statement;
    std::vector<QSqlRecord> rows;
    while (query.next()) rows.push_back(query.record());
    return rows;
  }
};

TEST_F(Catalogues, AnswerTheStatementsOfTheWindows) {
  const struct {
    const QString& Connection;
    const char* Statement;
    int Parameter;
    size_t LeastRows;
  } kCases[] = {
      {kDevicesConnection, "SELECT ID, DEVICETYPE_ENG FROM DEVICETYPE WHERE (ID = 1)", 0, 1},
      {kDevicesConnection,
       "SELECT ID, GEN_ENG, DEVICETYPE_ID, GENERATION_ID FROM GENERATION ORDER BY GEN_ENG", 0, 12},
      {kDevicesConnection,
       "SELECT MODEL.ID, MODEL.MODELNAME, MODEL.GENERATION_ID, MODEL.MODEL_ID, "
       "DEVICECLASS.DEVICECLASS_ID FROM MODEL INNER JOIN DEVICECLASS ON MODEL.DEVICECLASS_ID = "
       "DEVICECLASS.ID ORDER BY MODEL.GENERATION_ID, MODEL.MODELNAME",
       0, 105},
      {kMediaConnection,
       "SELECT LABEL_ID, MATERIAL, AR_REF, LABEL_NAME, WIDTH, HEIGHT, GAP, LINER_WIDTH, "
       "ROLL_DIAMETER, LABEL_NUMBER, HORIZONTAL_GAP, DOUBLE_SIDE FROM LABELS WHERE (ID = "
       ":Label_ID)",
       1001, 1},
      {kMediaConnection,
       "SELECT RIBBONS.AR_REF, RIBBONS.RIBBON_NAME, RIBBONS_COLOR.COLOR, "
       "RIBBONS_QUALITY.RIBBON_QUALITY_NAME, RIBBONS.WIDTH, RIBBONS.LENGTH1 FROM RIBBONS INNER "
       "JOIN RIBBONS_COLOR ON RIBBONS.COLOR = RIBBONS_COLOR.ID INNER JOIN RIBBONS_QUALITY ON "
       "RIBBONS.QUALITY = RIBBONS_QUALITY.ID WHERE (RIBBONS.ID = :Ribbon_ID)",
       101, 1},
      {kMediaConnection, "SELECT VERSION, DESCRIPTION FROM MEDIA_VERSION WHERE VERSION = '1.0'", 0,
       1},
      {kMediaConnection,
       "SELECT LABELMATERIAL.ID, LABELMATERIAL.MATERIAL_NAME FROM LABELMATERIAL WHERE ID IN (0, 1, "
       "2)",
       0, 3},
      {kMediaConnection,
       "SELECT LABELS.ID, LABELMATERIAL.ID, LABELS.AR_REF, LABELS.LABEL_NAME, LABELS.WIDTH, "
       "LABELS.HEIGHT FROM LABELS INNER JOIN LABELMATERIAL ON LABELS.MATERIAL = LABELMATERIAL.ID",
       0, 100}};
  for (const auto& c : kCases) {
    const std::vector<QSqlRecord> rows = Ask(c.Connection, c.Statement, c.Parameter);
    EXPECT_GE(rows.size(), c.LeastRows) << c.Statement;
    for (const QSqlRecord& row : rows)
      for (int i = 0; i < row.count(); ++i) EXPECT_FALSE(row.isNull(i)) << c.Statement;
  }
}

TEST_F(Catalogues, OptionDialogsOfferPerforatorsAndHideTheMiscellaneous) {
  QStringList families;
  for (const QSqlRecord& row :
       Ask(kDevicesConnection,
           "SELECT OPTIONS.ID, OPTION_FAMILY.FAMILY_NAME, OPTION_FAMILY.FAMILY_IMAGE, "
           "OPTIONS.OPTION_NAME, OPTIONS.AR_REF, OPTIONS.OPTION_IMAGE, OPTIONS.EMBEDDED, "
           "MODEL_OPTIONS.BYDEFAULT, MODEL_OPTIONS.ENABLED FROM MODEL_OPTIONS INNER JOIN OPTIONS "
           "ON MODEL_OPTIONS.OPTION_ID = OPTIONS.ID INNER JOIN OPTION_FAMILY ON "
           "OPTIONS.OPTION_FAMILY = OPTION_FAMILY.ID WHERE (MODEL_OPTIONS.MODEL_ID = :Model_ID) "
           "AND (OPTION_FAMILY.ID <> 9)",
           kTextileModel)) {
    families += row.value("FAMILY_NAME").toString();
    EXPECT_FALSE(QImage::fromData(row.value("FAMILY_IMAGE").toByteArray(), "PNG").isNull());
  }
  EXPECT_TRUE(families.contains("Perforator"));
  EXPECT_TRUE(New(kTextileModel).IsOptionAvailable(TzelDeviceOptionFamily::zeloMiscellanous));
  EXPECT_FALSE(families.contains("Miscellaneous"));
}

TEST_F(Catalogues, EveryStockHasRibbonsThatCoverIt) {
  int printed = 0;
  for (const QSqlRecord& stock : Ask(kMediaConnection, "SELECT * FROM LABELS")) {
    const double liner = stock.value("LINER_WIDTH").toDouble();
    EXPECT_GT(liner, stock.value("WIDTH").toDouble() * stock.value("LABEL_NUMBER").toInt());
    const auto ribbons = Ask(
        kMediaConnection,
        "SELECT RIBBONS.ID, RIBBONS.AR_REF, RIBBONS.RIBBON_NAME, "
        "RIBBONS_QUALITY.RIBBON_QUALITY_NAME, RIBBONS_COLOR.COLOR, RIBBONS.WIDTH, RIBBONS.LENGTH1 "
        "FROM RIBBONS INNER JOIN LABELS_RIBBONS ON RIBBONS.ID = LABELS_RIBBONS.RIBBON_ID INNER "
        "JOIN RIBBONS_COLOR ON RIBBONS.COLOR = RIBBONS_COLOR.ID INNER JOIN RIBBONS_QUALITY ON "
        "RIBBONS.QUALITY = RIBBONS_QUALITY.ID WHERE (LABELS_RIBBONS.LABEL_ID = :Label_ID)",
        stock.value("ID").toInt());
    EXPECT_FALSE(ribbons.empty()) << stock.value("ID").toInt();
    for (const QSqlRecord& ribbon : ribbons) EXPECT_GE(ribbon.value("WIDTH").toDouble(), liner);

    if (stock.isNull("PRE_PRINTED")) continue;
    ++printed;
    const QImage print = QImage::fromData(stock.value("PRE_PRINTED").toByteArray(), "JPEG");
    EXPECT_NEAR(1.0 * print.width() / print.height(),
                stock.value("WIDTH").toDouble() / stock.value("HEIGHT").toDouble(), 0.01);
  }
  EXPECT_GT(printed, 0);
}

TEST_F(Catalogues, OnlyAnOlderCopyIsReplacedAndNoneIsWrittenTo) {
  const fs::path copy = HostPath(TzelSystemFolders().GetZelCommonIniFilePath()) / "orv_devices.adb";
  const auto built = fs::last_write_time(base::InstalledFolder() / "orv_devices.adb");
  EXPECT_FALSE(QSqlQuery(QSqlDatabase::database(kDevicesConnection)).exec("DELETE FROM PORT"));

  Alter("UPDATE MODEL SET MODELNAME = 'Newer' WHERE ID = 104");
  fs::last_write_time(copy, built + std::chrono::hours(1));
  OpenCatalogues();
  EXPECT_EQ(New().GetDeviceModel(), "Newer");

  fs::last_write_time(copy, built - std::chrono::hours(1));
  OpenCatalogues();
  EXPECT_EQ(New().GetDeviceModel(), "ORV T104/300");
}

TEST_F(Catalogues, AMissingOneThrowsIsNotCreatedAndIsTriedAgain) {
  TzelDirectPrinterDevice& printer = New();
  printer.SetDevicesDBConnection("late");
  EXPECT_THROW(printer.GetPrintWidth(), EDataSetError);
  EXPECT_THROW(OpenCatalogue("late", FromHostPath(FRoot / "late.adb")), EDataSetError);
  EXPECT_THROW(printer.GetPrintWidth(), EDataSetError);
  EXPECT_FALSE(fs::exists(FRoot / "late.adb"));

  fs::copy(base::InstalledFolder() / "orv_devices.adb", FRoot / "late.adb");
  EXPECT_EQ(printer.GetPrintWidth(), 104);
  CloseCatalogue("late");
}

}  // namespace
}  // namespace orv
