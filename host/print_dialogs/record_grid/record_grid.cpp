#include "host/print_dialogs/record_grid/record_grid.h"

#include <QLabel>
#include <QMenu>
#include <QToolButton>
#include <QVBoxLayout>

#include "common/errors.h"
#include "host/controls/layouts.h"
#include "host/print_dialogs/record_grid/grid_layout.h"
#include "host/print_dialogs/record_grid/group_bar.h"
#include "packages/framework/controls/command.h"
#include "packages/framework/forms/form_storage.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

constexpr char kGridLinesKey[] = "OptionsView.GridLines";
constexpr int kNoLines = 1;
constexpr int kVerticalLines = 2;

QString StorageKey(const char* key) {
  return QLatin1String("cxGrid1DBTableView1.") + QLatin1String(key);
}

}  // namespace

TRecordGrid::TRecordGrid(bool hasSelection, QWidget* parent)
    : QWidget(parent),
      TDataLink(true),
      FHasSelection(hasSelection),
      FModel(new TRecordModel(this)),
      FView(new TRecordTableView(*FModel)),
      FGroupBar(new TGroupBar(*FModel)),
      FFooter(new QLabel),
      FInfo(NewPlainLabel()) {
  FFooter->setObjectName("laFooter");
  FFooter->setFrameShape(QFrame::StyledPanel);
  FFooter->setIndent(6);
  SetHint(*FFooter, "", hasSelection ? N_("Number of selected records") : N_("Number of records"));
  auto* const column = new QVBoxLayout(this);
  column->setContentsMargins({});
  column->setSpacing(2);
  column->addWidget(FGroupBar);
  column->addWidget(FView);
  column->addWidget(FFooter);
  setFocusProxy(FView);
  FView->setContextMenuPolicy(Qt::ActionsContextMenu);
  if (hasSelection) AddSelectionActions();
  column->addWidget(BuildNavigator());

  connect(&FView->Header(), &QHeaderView::sortIndicatorChanged, this,
          [this](int section, Qt::SortOrder direction) {
            ChangeOrder([&](TRecordOrder& order) {
              order.SortColumn = section;
              order.SortOrder = direction;
            });
          });
  connect(&FView->Header(), &TFilterHeader::FiltersChanged, this, [this] {
    ChangeOrder([this](TRecordOrder& order) { order.Filters = FView->Header().Filters(); });
  });
  connect(FGroupBar, &TGroupBar::GroupsChosen, this, [this](const QList<int>& columns) {
    ChangeOrder([&](TRecordOrder& order) { order.Groups = columns; });
  });
  connect(FView, &TRecordTableView::CurrentRowChanged, this, &TRecordGrid::CurrentRowChanged);
  connect(FModel, &QAbstractItemModel::dataChanged, this, &TRecordGrid::ShowCounts);
}

TRecordGrid::~TRecordGrid() {
  SetDataSource(nullptr);
  delete FView;  // must be deleted before its model
}

void TRecordGrid::AddSelectionActions() {
  const auto add = [this](const char* name, const char* caption, const char* icon, auto change) {
    FView->addAction(MakeAction(
        *this, {name, caption, "", icon, "", [this, change] { FModel->ChangeSelection(change); }}));
  };
  add("actInvertSelection", N_("Invert Selection"), "edit-select-invert",
      [](TRecordSelection& selection) { selection.Invert(); });
  add("actSelectAll", N_("Select All"), "edit-select-all",
      [](TRecordSelection& selection) { selection.TickAll(true); });
  add("actUnselectAll", N_("Unselect All"), "edit-select-none",
      [](TRecordSelection& selection) { selection.TickAll(false); });
  FView->addAction(QString())->setSeparator(true);
}

QToolBar* TRecordGrid::BuildNavigator() {
  const auto step = [this](int by) {
    return [this, by] { FView->GoToRow(FView->currentIndex().row() + by); };
  };
  const TCommand commands[] = {
      {"actFirst", N_("First record"), "", "go-first", "", [this] { FView->GoToRow(0); }},
      {"actPrior", N_("Previous record"), "", "go-previous", "", step(-1)},
      {"actNext", N_("Next record"), "", "go-next", "", step(1)},
      {"actLast", N_("Last record"), "", "go-last", "", [this] { FView->GoToRow(INT_MAX); }},
      {"actRefresh", N_("Refresh"), "", "view-refresh", "F5", [this] { Refresh(); }}};
  auto* const bar = new QToolBar;
  bar->setIconSize({16, 16});
  for (const TCommand& command : commands) bar->addAction(MakeAction(*this, command));

  QAction* const columns =
      MakeAction(*this, {"actColumns", N_("Columns"), "", "view-file-columns"});
  auto* const menu = new QMenu(this);
  connect(menu, &QMenu::aboutToShow, this, [this, menu] { OfferColumns(*menu); });
  columns->setMenu(menu);
  bar->addAction(columns);
  static_cast<QToolButton*>(bar->widgetForAction(columns))->setPopupMode(QToolButton::InstantPopup);
  AddSettings(*columns);

  FInfo->setIndent(6);
  bar->addWidget(FInfo);
  if (FHasSelection) {
    bar->addSeparator();
    for (QAction* const action : FView->actions()) {
      if (action->isSeparator()) break;
      bar->addAction(action);
      static_cast<QToolButton*>(bar->widgetForAction(action))
          ->setToolButtonStyle(Qt::ToolButtonTextBesideIcon);
    }
  }
  return bar;
}

void TRecordGrid::AddSettings(QAction& columnsButton) {
  AddSetting("actColAutoWidth", N_("AutoWidth"), "OptionsView.ColumnAutoWidth", true,
             [this](bool on) { FView->SetColumnAutoWidth(on); });
  AddSetting("actShowGroupPanel", N_("Grouping"), "OptionsView.GroupByBox", false,
             [this](bool on) { FGroupBar->setVisible(on); });
  FSyncMode = AddSetting("actSyncMode", N_("SyncMode"), "DataController.SyncMode", true,
                         [this](bool) { CurrentRowChanged(); });
  AddSetting("actShowFooter", N_("ShowFooter"), "OptionsView.Footer", true,
             [this](bool on) { FFooter->setVisible(on); });
  AddSetting("actShowHeaders", N_("ShowHeaders"), "OptionsView.Header", true,
             [this](bool on) { FView->Header().setVisible(on); });
  AddSetting("actShowIndicator", N_("ShowIndicator"), "OptionsView.Indicator", false,
             [this](bool on) { FView->verticalHeader()->setVisible(on); });
  FShowGrid = AddSetting("actShowGrid", N_("ShowGrid"), nullptr, true,
                         [this](bool on) { FView->SetShowGridLines(on); });
  AddSetting("actColumnCustomization", N_("ColumnCustomization"), nullptr, false,
             [&columnsButton](bool on) { columnsButton.setVisible(on); });
  FView->addAction(QString())->setSeparator(true);
  FView->addAction(MakeAction(*this, {"actRestoreDefault", N_("Restore default"),
                                      N_("Restore the default grid configuration"), "edit-reset",
                                      "", [this] { RestoreDefault(); }}));
}

QAction* TRecordGrid::AddSetting(const char* name, const char* caption, const char* key,
                                 bool byDefault, const std::function<void(bool)>& apply) {
  QAction* const action =
      MakeAction(*this, {.Name = name, .Caption = caption, .IsCheckable = true});
  action->setChecked(byDefault);
  apply(byDefault);
  connect(action, &QAction::toggled, this, apply);
  FView->addAction(action);
  FSettings.push_back({action, key, byDefault});
  return action;
}

void TRecordGrid::OfferColumns(QMenu& menu) {
  menu.clear();
  for (int column = kFirstFieldColumn; column < FModel->columnCount(); ++column) {
    QAction* const entry = menu.addAction(ActionText(FModel->ColumnName(column)));
    entry->setCheckable(true);
    entry->setChecked(!FView->isColumnHidden(column));
    connect(entry, &QAction::toggled, this, [this, column](bool on) {
      FView->setColumnHidden(column, !on);
      FView->FitColumns();
    });
  }
}

void TRecordGrid::LoadSettings(const TFormStorage& storage) {
  for (const TSetting& setting : FSettings) {
    if (setting.Key)
      setting.Action->setChecked(storage.ReadBool(StorageKey(setting.Key), setting.Default));
  }
  FShowGrid->setChecked(storage.ReadFloat(StorageKey(kGridLinesKey), kVerticalLines) != kNoLines);
}

void TRecordGrid::SaveSettings(TFormStorage& storage) const {
  for (const TSetting& setting : FSettings)
    if (setting.Key) storage.WriteBool(StorageKey(setting.Key), setting.Action->isChecked());
  storage.WriteFloat(StorageKey(kGridLinesKey), FShowGrid->isChecked() ? kVerticalLines : kNoLines);
}

void TRecordGrid::Bind(TDataSet* dataset, const TDefaultQuantity& quantity,
                       const QByteArray& layout) {
  SetDataSource(nullptr);
  FDatasource.SetDataSet(dataset);
  FQuantity = quantity;
  FLayoutWhileClosed = layout;
  SetDataSource(&FDatasource);  // this calls ActiveChanged
}

QByteArray TRecordGrid::Layout() const {
  const bool hasFields = FModel->columnCount() > kFirstFieldColumn;
  return hasFields ? SaveGridLayout(*FModel, FView->Header()) : FLayoutWhileClosed;
}

// Removes all ticks, because their numbers may now refer to other records.
void TRecordGrid::ActiveChanged() {
  Reload(Layout());
}

void TRecordGrid::Reload(const QByteArray& layout) {
  FLayoutWhileClosed = layout;
  const int current = Active() ? DataSet()->RecNo() - 1 : -1;
  FModel->Load(DataSet(), FQuantity);
  ResetColumns();
  RestoreGridLayout(layout, *FModel, FView->Header());
  {
    const QSignalBlocker quiet(FView->Header());
    FView->Header().setSortIndicator(FModel->Order().SortColumn, FModel->Order().SortOrder);
  }
  if (FView->isVisible()) FView->FitColumns();
  FView->GoToRow(FModel->RowOf(current));
  ShowCounts();
}

void TRecordGrid::ResetColumns() {
  constexpr int kWidestAtFirst = 300;
  TFilterHeader& header = FView->Header();
  for (int column = 0; column < header.count(); ++column) {
    header.moveSection(header.visualIndex(column), column);
    header.showSection(column);
    FView->resizeColumnToContents(column);
    header.resizeSection(column, std::min(header.sectionSize(column), kWidestAtFirst));
    header.setSectionHidden(column, column < kFirstFieldColumn && !FHasSelection);
  }
  header.CreateFilters(kFirstFieldColumn);
}

void TRecordGrid::RestoreDefault() {
  Reload({});
  for (const TSetting& setting : FSettings) setting.Action->setChecked(setting.Default);
}

void TRecordGrid::Refresh() {
  if (!DataSet()) return;
  const bool hadTicks = FHasSelection && FModel->Selection().TickedCount() > 0;
  try {
    ReadAgain();
    FView->GoToRow(FModel->RowOf(DataSet()->RecNo() - 1));
    if (hadTicks)
      (FFooter->isVisible() ? FFooter : FInfo)
          ->setText(Tr("The records were read again, so none is selected any more."));
  } catch (const Ezel& error) {
    FInfo->setText(error.Message());
  }
}

void TRecordGrid::ChangeOrder(const std::function<void(TRecordOrder&)>& change) {
  const int record = FView->CurrentRecord();
  TRecordOrder order = FModel->Order();
  change(order);
  FModel->SetOrder(std::move(order));
  FView->GoToRow(FModel->RowOf(record));
  ShowCounts();
}

void TRecordGrid::CurrentRowChanged() {
  const int record = FView->CurrentRecord();
  if (record >= 0 && FSyncMode->isChecked() && Active()) DataSet()->SetRecNo(record + 1);
  ShowCounts();
}

void TRecordGrid::ShowCounts() {
  const std::vector<int>& records = FModel->FilteredRecords();
  const auto current = std::ranges::find(records, FView->CurrentRecord());
  FInfo->setText(Tr("%1 of %2")
                     .arg(current == records.end() ? 0 : current - records.begin() + 1)
                     .arg(records.size()));
  FFooter->setNum(FHasSelection ? FModel->Selection().TickedCount()
                                : static_cast<int>(records.size()));
}

void TRecordGrid::WriteSelection(TzelPrintQty& qty) {
  FView->Header().FlushTyping();
  FModel->Selection().WriteTo(qty, FModel->FilteredRecords());
}

}  // namespace orv
