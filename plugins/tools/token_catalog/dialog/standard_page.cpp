#include "plugins/tools/token_catalog/dialog/standard_page.h"

#include <QHeaderView>
#include <QSortFilterProxyModel>
#include <QVBoxLayout>

#include "common/text/translate.h"
#include "plugins/tools/grid_parts/grid_navigator.h"
#include "plugins/tools/token_catalog/dialog/greyed_cell.h"

namespace orv::keywords {

using enum TStandardPage::TColumn;

class TStandardModel : public QAbstractTableModel {
 public:
  using QAbstractTableModel::QAbstractTableModel;

  void Load(std::vector<TStandardKeyword> keywords, QHash<qint64, bool> switches) {
    beginResetModel();
    Keywords = std::move(keywords);
    FSwitches = std::move(switches);
    endResetModel();
  }

  bool IsOn(const TStandardKeyword& keyword) const { return FSwitches.value(keyword.ID, true); }

  int rowCount(const QModelIndex& parent) const override {
    return parent.isValid() ? 0 : static_cast<int>(Keywords.size());
  }
  int columnCount(const QModelIndex&) const override { return kColumnCount; }

  Qt::ItemFlags flags(const QModelIndex& cell) const override {
    return QAbstractTableModel::flags(cell).setFlag(Qt::ItemIsUserCheckable,
                                                    cell.column() == kEnabled);
  }

  QVariant data(const QModelIndex& cell, int role) const override {
    if (!cell.isValid()) return {};
    const TStandardKeyword& keyword = Keywords[cell.row()];
    if (role == Qt::DisplayRole) return TextOf(keyword, cell.column());
    if (role == Qt::CheckStateRole && cell.column() == kEnabled)
      return IsOn(keyword) ? Qt::Checked : Qt::Unchecked;
    return IsInUse(keyword) ? QVariant() : GreyedCellData(role);
  }

  bool setData(const QModelIndex& cell, const QVariant& value, int role) override {
    if (role != Qt::CheckStateRole) return false;
    FSwitches[Keywords[cell.row()].ID] = value.toInt() == Qt::Checked;
    emit dataChanged(cell.siblingAtColumn(0), cell);
    return true;
  }

  QVariant headerData(int section, Qt::Orientation orientation, int role) const override {
    constexpr const char* kCaptions[] = {N_("Lang. short"), N_("Language"), N_("Keyword"),
                                         N_("Enabled")};
    if (role != Qt::DisplayRole || orientation != Qt::Horizontal) return {};
    return Tr(kCaptions[section]);
  }

  std::vector<TStandardKeyword> Keywords;
  TzelKeyWordLanguages Languages;

 private:
  static QString TextOf(const TStandardKeyword& keyword, int column) {
    if (column == kCode) return keyword.LanguageCode;
    if (column == kLanguage) return Tr(qUtf8Printable(keyword.LanguageName));
    return column == kKeyword ? keyword.Keyword : QString();
  }

  bool IsInUse(const TStandardKeyword& keyword) const {
    const auto language = LanguageOfCode(keyword.LanguageCode);
    return language && Languages.Contains(*language) && IsOn(keyword);
  }

  QHash<qint64, bool> FSwitches;
};

TStandardPage::TStandardPage() : FModel(new TStandardModel(this)) {
  auto* const sorted = new QSortFilterProxyModel(this);
  sorted->setSourceModel(FModel);
  sorted->setSortLocaleAware(true);
  FView = new TGridView(*sorted);
  FView->setObjectName("standardGrid");
  QHeaderView& header = *FView->horizontalHeader();
  header.setSectionResizeMode(kKeyword, QHeaderView::Stretch);
  header.setSortIndicator(kCode, Qt::AscendingOrder);
  header.setDefaultSectionSize(fontMetrics().averageCharWidth() * 18);
  FView->setSortingEnabled(true);

  auto* const column = new QVBoxLayout(this);
  column->addWidget(FView);
  column->addWidget(new TGridNavigator(*FView));
}

void TStandardPage::Load(std::vector<TStandardKeyword> keywords, QHash<qint64, bool> switches) {
  FModel->Load(std::move(keywords), std::move(switches));
  FView->setCurrentIndex(FView->model()->index(0, kKeyword));
}

void TStandardPage::SetLanguages(TzelKeyWordLanguages languages) {
  FModel->Languages = languages;
  FView->viewport()->update();
}

std::vector<qint64> TStandardPage::SwitchedOff() const {
  std::vector<qint64> ids;
  for (const TStandardKeyword& keyword : FModel->Keywords)
    if (!FModel->IsOn(keyword)) ids.push_back(keyword.ID);
  return ids;
}

}  // namespace orv::keywords
