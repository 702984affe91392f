#include "host/new_label/stock_page.h"

#include <QHeaderView>
#include <QLabel>
#include <QTreeWidget>

#include "common/text/translate.h"
#include "drawing/pictures/picture.h"
#include "host/controls/layouts.h"
#include "host/controls/picture_view.h"
#include "model/base/catalogue_query.h"
#include "model/devices/catalogue/catalogues.h"
#include "model/document/settings/layout_properties.h"
#include "packages/framework/controls/roomy_cells.h"
#include "packages/framework/forms/showing_errors.h"
#include "packages/framework/forms/task_dialog.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

// Each of these queries returns a key, followed by the columns of its list.
const QString kMaterialsQuery = u"SELECT ID, MATERIAL_NAME FROM LABELMATERIAL"_s;
const QString kLabelsQuery =
    u"SELECT ID, LABEL_NAME, AR_REF, WIDTH, HEIGHT FROM LABELS WHERE MATERIAL = :Material_ID"_s;
const QString kRibbonsQuery =
    u"SELECT RIBBONS.ID, RIBBONS.AR_REF, RIBBONS.RIBBON_NAME, "
    "RIBBONS_QUALITY.RIBBON_QUALITY_NAME, RIBBONS_COLOR.COLOR, RIBBONS.WIDTH, RIBBONS.LENGTH1 "
    "FROM RIBBONS INNER JOIN LABELS_RIBBONS ON RIBBONS.ID = LABELS_RIBBONS.RIBBON_ID "
    "INNER JOIN RIBBONS_COLOR ON RIBBONS.COLOR = RIBBONS_COLOR.ID "
    "INNER JOIN RIBBONS_QUALITY ON RIBBONS.QUALITY = RIBBONS_QUALITY.ID "
    "WHERE (LABELS_RIBBONS.LABEL_ID = :Label_ID)"_s;

class TCatalogueRow : public QTreeWidgetItem {
 public:
  explicit TCatalogueRow(const QSqlRecord& record) {
    setData(0, Qt::UserRole, record.value(0));
    for (int column = 0; column + 1 < record.count(); ++column) {
      const QVariant value = record.value(column + 1);
      const bool isText = value.typeId() == QMetaType::QString;
      setData(column, Qt::DisplayRole, isText ? Translated(value.toString()) : value);
    }
  }

  bool operator<(const QTreeWidgetItem& other) const override {
    const int column = treeWidget()->sortColumn();
    if (data(column, Qt::DisplayRole).typeId() != QMetaType::QString)
      return QTreeWidgetItem::operator<(other);
    return text(column).compare(other.text(column), Qt::CaseInsensitive) < 0;
  }
};

int64_t KeyOf(const QTreeWidgetItem* row) {
  return row ? row->data(0, Qt::UserRole).toLongLong() : 0;
}

class TSortColumnShade : public TRoomyCells {
 public:
  using TRoomyCells::TRoomyCells;

  void initStyleOption(QStyleOptionViewItem* option, const QModelIndex& index) const override {
    TRoomyCells::initStyleOption(option, index);
    if (index.column() == static_cast<QTreeWidget*>(parent())->header()->sortIndicatorSection())
      option->backgroundBrush = option->palette.alternateBase();
  }
};

// Creates a list in the order of the catalogue. A click on a column header sorts it.
QTreeWidget* NewSortedList(std::initializer_list<const char*> columns) {
  QTreeWidget* const list = NewList(columns);
  list->setItemDelegate(new TSortColumnShade(list));
  list->header()->setSortIndicator(-1, Qt::AscendingOrder);
  list->setSortingEnabled(true);
  return list;
}

}  // namespace

TStockPage::TStockPage()
    : FStocks(NewSortedList({N_("Material"), N_("Part no."), N_("Width (mm)"), N_("Height (mm)")})),
      FRibbons(NewSortedList({N_("Part no."), N_("RibbonName"), N_("RibbonQuality"), N_("Color"),
                              N_("Width (mm)"), N_("Length (m)")})),
      FPreview(new TPictureView({150, 120})) {
  FStocks->setRootIsDecorated(true);
  auto* const column = new QVBoxLayout(this);
  column->setContentsMargins({});
  column->addWidget(NewHeading(N_("Select your label")));
  auto& row = AddLayout<QHBoxLayout>(*column, 3);
  row.addWidget(FStocks, 1);
  AddGroup(row, N_("Preview")).addWidget(FPreview);
  column->addWidget(NewLabel(N_("Recommended ribbons")));
  column->addWidget(FRibbons, 2);
  setFocusProxy(FStocks);

  connect(FStocks, &QTreeWidget::currentItemChanged, this, &TStockPage::ShowChoice);
  connect(FStocks, &QTreeWidget::itemDoubleClicked, this, [this] {
    if (HasChoice()) emit ChoiceConfirmed();
  });
}

void TStockPage::ListStocks() {
  if (FStocks->topLevelItemCount() > 0) return;
  try {
    if (TzelMedia().GetMediaVersion(kMediaConnection) == u"1.0") return AddStockRows();
  } catch (const std::exception&) {
    FStocks->clear();
  }
  ShowTaskDialog(window(),
                 {.Title = Tr("Media database version check"),
                  .Content = Tr("Your media database is out of date, please check with your "
                                "reseller for a newer version\r\nor re-install the application"),
                  .Icon = QMessageBox::Warning});
}

void TStockPage::AddStockRows() {
  for (const QSqlRecord& record : ReadCatalogueRows(kMediaConnection, kMaterialsQuery)) {
    auto* const material = new TCatalogueRow(record);
    FStocks->addTopLevelItem(material);
    for (const QSqlRecord& label :
         ReadCatalogueRows(kMediaConnection, kLabelsQuery, KeyOf(material)))
      material->addChild(new TCatalogueRow(label));
  }
}

int64_t TStockPage::LabelID() const {
  const QTreeWidgetItem* const row = FStocks->currentItem();
  return row && row->parent() ? KeyOf(row) : 0;
}

void TStockPage::ShowChoice() {
  FRibbons->clear();
  TPicture picture;
  if (HasChoice()) {
    TzelMedia media;
    media.SetDevicesDBConnection(kMediaConnection);
    media.SetLabelID(LabelID());
    RunShowingErrors(window(), [&] {
      for (const QSqlRecord& record : ReadCatalogueRows(kMediaConnection, kRibbonsQuery, LabelID()))
        FRibbons->addTopLevelItem(new TCatalogueRow(record));
      media.GetPrePrintedPicture(picture);
    });
  }
  FPreview->SetPicture(&picture);
  emit ChoiceChanged();
}

void TStockPage::Fill(TzelLayoutProperties& layout) const {
  TzelMedia media;
  media.SetDevicesDBConnection(kMediaConnection);
  media.SetLabelID(LabelID());
  media.GetRibbon().SetRibbonID(static_cast<int>(KeyOf(FRibbons->selectedItems().value(0))));
  layout.Media().Assign(media);
  layout.SetHeight(media.GetLabelHeight());
  layout.SetWidth(media.GetLabelWidth());
  layout.SetPageWidth(media.GetLinerWidth());
  layout.SetPageHeight(media.GetLabelHeight() + media.GetLabelGap());
  layout.SetGap(media.GetLabelGap());
  layout.SetDisplayName(media.GetLabelName());
  layout.LayoutGrid().SetColumns(media.GetLabelNumber());
  layout.LayoutGrid().SetColumnsGap(media.GetLabelHorizontalGap());
}

}  // namespace orv
