#include "plugins/tools/data_source_wizard/wizard_window.h"

#include <QHeaderView>
#include <QPainter>
#include <QStackedWidget>
#include <QStyledItemDelegate>
#include <QTreeWidget>

#include "model/document/objects_db.h"
#include "plugins/tools/wizard_parts/controls.h"

namespace orv::dbwizard {

using namespace wizards;
using enum TConnectionKind;

namespace {

constexpr int kContentsRole = Qt::UserRole;

// Draws the name of each kind of connection, and in a smaller font below it, the files or databases
// that it supports.
class TKindCells : public QStyledItemDelegate {
 public:
  using QStyledItemDelegate::QStyledItemDelegate;

  void paint(QPainter* painter, const QStyleOptionViewItem& option,
             const QModelIndex& index) const override {
    QStyleOptionViewItem cell = option;
    initStyleOption(&cell, index);
    const QString name = std::exchange(cell.text, {});
    cell.widget->style()->drawControl(QStyle::CE_ItemViewItem, &cell, painter, cell.widget);

    const bool isSelected = cell.state & QStyle::State_Selected;
    QFont small = cell.font;
    small.setPointSizeF(small.pointSizeF() * 0.85);
    QRect place = cell.rect.adjusted(4, 4, -4, 0);
    painter->save();
    painter->setFont(cell.font);
    painter->setPen(cell.palette.color(isSelected ? QPalette::HighlightedText : QPalette::Text));
    painter->drawText(place, 0, name);
    place.setTop(place.top() + cell.fontMetrics.height());
    painter->setFont(small);
    if (!isSelected) painter->setPen(cell.palette.color(QPalette::PlaceholderText));
    painter->drawText(place, Qt::TextWordWrap, index.data(kContentsRole).toString());
    painter->restore();
  }
};

}  // namespace

TfrmDataSourceWizard::TfrmDataSourceWizard(QWidget* parent, TzelObjectsDB& label,
                                           const bool& appIsShuttingDown)
    : TzelOKCancelForm("frmDataSourceWizard", N_("Datasource configuration"), parent),
      FAppIsShuttingDown(appIsShuttingDown),
      FList(new QTreeWidget),
      FStack(new QStackedWidget) {
  FList->setFixedWidth(207);
  FList->setColumnCount(2);
  FList->setRootIsDecorated(false);
  FList->setHeaderHidden(true);
  FList->setItemDelegateForColumn(0, new TKindCells(FList));
  FList->header()->setStretchLastSection(false);
  FList->header()->setSectionResizeMode(0, QHeaderView::Stretch);
  FList->header()->setSectionResizeMode(1, QHeaderView::ResizeToContents);
  connect(FList, &QTreeWidget::currentItemChanged, FStack,
          [this] { FStack->setCurrentIndex(FList->currentIndex().row()); });

  auto* const side = new QVBoxLayout;
  QLabel* const heading = NewHeading(N_("Database configuration"));
  side->addWidget(heading);
  side->addWidget(FList);
  auto* const row = new QHBoxLayout;
  row->addLayout(side);
  row->addWidget(FStack, 1);
  QWidget* const help = HelpPane(N_("@Database configuration help text"));
  row->addWidget(help);
  Content().addLayout(row);

  AddPage(Access, N_("Access connection"), N_("Files with the ending .accdb or .mdb"), label);
  AddPage(Excel, N_("Excel connection"), N_("Workbooks (.xlsx, .xlsm, .xls)"), label);
  AddPage(OleDB, N_("OLE DB connections"),
          N_("Text files (CSV), SQLite, PostgreSQL, MariaDB, ODBC"), label);
  AddPage(Connector, N_("Database connector"), N_("Databases that the printer reads itself"),
          label);
  // These headings are as high as those of the pages, which have a button beside them.
  for (QLabel* const beside : {heading, help->findChild<QLabel*>()})
    beside->setMinimumHeight(FStack->findChild<QToolButton*>()->sizeHint().height());
  for (const TConnectionDraft& draft : LoadDrafts(label.GetDBConnections()))
    Page(draft.Kind).Add(draft);
  OpenFirstUsedPage();
  resize(1060, 600);
}

void TfrmDataSourceWizard::AddPage(TConnectionKind kind, const char* caption, const char* contents,
                                   TzelObjectsDB& label) {
  auto* const entry = new QTreeWidgetItem(FList, {Tr(caption), QStringLiteral("0")});
  entry->setData(0, kContentsRole, Tr(contents));
  entry->setSizeHint(0, {0, 3 * fontMetrics().height() + 8});
  entry->setToolTip(1, Tr("Number of connections"));
  entry->setTextAlignment(1, Qt::AlignCenter);
  auto* const page = new TConnectionPage(kind, label);
  page->OnAddRemoveConnection = [=] { entry->setText(1, QString::number(page->Count())); };
  FStack->addWidget(page);
  FPages[static_cast<size_t>(kind)] = page;
}

void TfrmDataSourceWizard::OpenFirstUsedPage() {
  for (const TConnectionKind kind : {Excel, Connector, OleDB, Access}) {
    FList->setCurrentItem(FList->topLevelItem(FStack->indexOf(&Page(kind))));
    if (Page(kind).Count() > 0) return;
  }
}

std::vector<TConnectionDraft> TfrmDataSourceWizard::Drafts() const {
  std::vector<TConnectionDraft> drafts;
  for (const TConnectionPage* const page : FPages)
    std::ranges::move(page->Drafts(), std::back_inserter(drafts));
  return drafts;
}

bool TfrmDataSourceWizard::LacksDatasource() const {
  const std::vector<TConnectionDraft> drafts = Page(OleDB).Drafts();
  if (drafts.empty()) return false;
  return drafts.front().Datasources.empty() || drafts.front().Datasources.front().SQL.isEmpty();
}

void TfrmDataSourceWizard::done(int result) {
  if (FAppIsShuttingDown || !LacksDatasource() ||
      Confirm(this, N_("No datasource configured, do you really want to exit?")))
    TzelOKCancelForm::done(result);
}

}  // namespace orv::dbwizard
