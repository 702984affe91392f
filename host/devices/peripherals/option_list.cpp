#include "host/devices/peripherals/option_list.h"

#include <QHeaderView>
#include <QStandardItemModel>
#include <QTreeView>

#include "common/text/translate.h"
#include "host/controls/layouts.h"
#include "model/base/catalogue_query.h"
#include "model/devices/device/custom_device.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

constexpr QSize kPictureSize(32, 32);

// Family 9 contains options without an effect on printing.
constexpr char kOptionsQuery[] =
    "SELECT OPTIONS.ID, OPTION_FAMILY.FAMILY_NAME, OPTION_FAMILY.FAMILY_IMAGE, "
    "OPTIONS.OPTION_NAME, OPTIONS.AR_REF "
    "FROM MODEL_OPTIONS INNER JOIN OPTIONS ON MODEL_OPTIONS.OPTION_ID = OPTIONS.ID "
    "INNER JOIN OPTION_FAMILY ON OPTIONS.OPTION_FAMILY = OPTION_FAMILY.ID "
    "WHERE (MODEL_OPTIONS.MODEL_ID = :Model_ID) AND (OPTION_FAMILY.ID <> 9)";

struct TOptionRow {
  int ID;
  QString Family;
  QString Name;
  QString PartNumber;
  QIcon Picture;
};

std::vector<TOptionRow> ReadOptions(const TzelCustomDevice& device) {
  std::vector<TOptionRow> rows;
  for (const QSqlRecord& record : ReadCatalogueRows(
           device.DevicesDBConnection(), QString::fromLatin1(kOptionsQuery), device.ModelID())) {
    const QImage picture = QImage::fromData(record.value(u"FAMILY_IMAGE"_s).toByteArray());
    rows.push_back({record.value(u"ID"_s).toInt(),
                    Translated(record.value(u"FAMILY_NAME"_s).toString()),
                    Translated(record.value(u"OPTION_NAME"_s).toString()),
                    record.value(u"AR_REF"_s).toString(), QPixmap::fromImage(picture)});
  }
  std::ranges::stable_sort(rows, [](const TOptionRow& a, const TOptionRow& b) {
    return a.Family.localeAwareCompare(b.Family) < 0;
  });
  QPixmap blank(kPictureSize);
  blank.fill(Qt::transparent);
  rows.insert(rows.begin(), {TOptionList::kNone, Tr("Default"), Tr("None"), {}, blank});
  return rows;
}

void AddFamily(QStandardItemModel& model, const QString& family, QFont font) {
  font.setBold(true);
  const QList items{new QStandardItem(family), new QStandardItem};
  for (QStandardItem* const item : items) {
    item->setFlags(Qt::NoItemFlags);
    item->setFont(font);
  }
  model.appendRow(items);
}

}  // namespace

TOptionList::TOptionList(const TzelCustomDevice& device) {
  auto* const rows = new QStandardItemModel(this);
  rows->setHorizontalHeaderLabels({Tr("Option"), Tr("Part no.")});
  QString family;
  for (const TOptionRow& option : ReadOptions(device)) {
    if (std::exchange(family, option.Family) != option.Family) AddFamily(*rows, family, font());
    auto* const name = new QStandardItem(option.Picture, option.Name);
    name->setData(option.ID, Qt::UserRole);
    rows->appendRow({name, new QStandardItem(option.PartNumber)});
  }
  setModel(rows);

  auto* const grid = new QTreeView;
  setView(grid);
  grid->setRootIsDecorated(false);
  grid->setAllColumnsShowFocus(true);
  grid->header()->setStretchLastSection(false);
  grid->header()->setSectionResizeMode(0, QHeaderView::Stretch);
  grid->header()->setSectionResizeMode(1, QHeaderView::ResizeToContents);
  grid->setMinimumWidth(400);
  setIconSize(kPictureSize);
  setMaxVisibleItems(12);
  SetOptionID(kNone);
}

void TOptionList::SetOptionID(int value) {
  const int index = findData(value);
  setCurrentIndex(index < 0 ? findData(kNone) : index);
}

}  // namespace orv
