#include "model/document/settings/media.h"

#include <gtest/gtest.h>

#include <QSqlQuery>

#include "common/testing/print_qt.h"
#include "drawing/pictures/picture.h"
#include "model/base/errors.h"
#include "model/devices/catalogue/catalogues.h"

namespace orv {
namespace {

class MediaTest : public ::testing::Test {
 protected:
  MediaTest() {
    OpenCatalogues();
    Media.SetDevicesDBConnection(kMediaConnection);
  }
  ~MediaTest() override { CloseCatalogues(); }

  // Returns the identifier and a value of a row in the catalogue.
  static std::pair<int, QVariant> Row(const QString& sql) {
    QSqlQuery query(sql, QSqlDatabase::database(kMediaConnection));
    EXPECT_TRUE(query.next());
    return {query.value(0).toInt(), query.value(1)};
  }

  TzelMedia Media;
};

TEST_F(MediaTest, ValuesFollowTheIdentifier) {
  for (const char* const order : {"ASC", "DESC"}) {
    const auto [id, width] = Row(QString("SELECT ID, WIDTH FROM LABELS ORDER BY WIDTH ") + order);
    Media.SetLabelID(id);
    EXPECT_EQ(Media.GetLabelWidth(), width.toDouble());
  }
  const auto [ribbon, color] =
      Row("SELECT R.ID, C.COLOR FROM RIBBONS R, RIBBONS_COLOR C WHERE R.COLOR = C.ID");
  Media.GetRibbon().SetRibbonID(ribbon);
  TzelMedia copy;
  copy.Assign(Media);
  EXPECT_EQ(copy.GetRibbon().RibbonColor(), color.toString());
  EXPECT_EQ(copy.GetMediaVersion(), Row("SELECT 0, VERSION FROM MEDIA_VERSION").second.toString());
}

TEST_F(MediaTest, OnlySomeStocksArePrintedBeforehand) {
  TPicture picture;
  Media.SetLabelID(Row("SELECT ID, 0 FROM LABELS WHERE PRE_PRINTED IS NULL").first);
  EXPECT_FALSE(Media.GetPrePrintedPicture(picture));
  Media.SetLabelID(Row("SELECT ID, 0 FROM LABELS WHERE PRE_PRINTED IS NOT NULL").first);
  EXPECT_TRUE(Media.GetPrePrintedPicture(picture));
  EXPECT_GT(picture.Width(), 0);
}

TEST_F(MediaTest, AMissingStockHasNoValuesAndAMissingCatalogueIsAnError) {
  Media.SetLabelID(-7);
  EXPECT_EQ(Media.GetLabelNumber(), 1);
  EXPECT_EQ(Media.GetLabelName(), "");
  Media.SetDevicesDBConnection("none");
  EXPECT_THROW(Media.GetLabelName(), EzelException);
  Media.SetLabelID(0);
  EXPECT_EQ(Media.GetLabelNumber(), 1);
}

}  // namespace
}  // namespace orv
