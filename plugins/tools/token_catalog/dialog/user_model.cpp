#include "plugins/tools/token_catalog/dialog/user_model.h"

#include <QLocale>

#include "common/text/translate.h"
#include "container/datasets/error.h"
#include "plugins/tools/token_catalog/dialog/greyed_cell.h"

namespace orv::keywords {

void TUserModel::Load() {
  beginResetModel();
  FRows.clear();
  for (const auto& [id, record] : FKeywords.Records()) FRows.push_back(record);
  endResetModel();
}

QModelIndex TUserModel::Append() {
  DropUnstoredRow();
  const int row = rowCount();
  beginInsertRows({}, row, row);
  FRows.emplace_back();
  endInsertRows();
  return index(row, kKeyword);
}

void TUserModel::DropUnstoredRow() {
  if (!FRows.empty() && FRows.back().ID == 0) Delete(rowCount() - 1);
}

void TUserModel::Delete(int row) {
  if (FRows[row].ID != 0) FKeywords.Delete(FRows[row].ID);
  beginRemoveRows({}, row, row);
  FRows.erase(FRows.begin() + row);
  endRemoveRows();
}

int TUserModel::rowCount(const QModelIndex& parent) const {
  return parent.isValid() ? 0 : static_cast<int>(FRows.size());
}

Qt::ItemFlags TUserModel::flags(const QModelIndex& cell) const {
  return QAbstractTableModel::flags(cell)
      .setFlag(Qt::ItemIsEditable, cell.column() == kKeyword)
      .setFlag(Qt::ItemIsUserCheckable, cell.column() == kEnabled);
}

QVariant TUserModel::data(const QModelIndex& cell, int role) const {
  if (!cell.isValid()) return {};
  const TUserKeyword& record = FRows[cell.row()];
  const bool isText = role == Qt::DisplayRole || role == Qt::EditRole;
  switch (cell.column()) {
    case kKeyword:
      return isText || role == kSortRole ? record.Keyword : QVariant();
    case kEnabled:
      if (role != Qt::CheckStateRole && role != kSortRole) return {};
      return record.Enabled ? Qt::Checked : Qt::Unchecked;
    default:
      if (isText) return QLocale().toString(record.Modification, QLocale::ShortFormat);
      return role == kSortRole ? record.Modification : GreyedCellData(role);
  }
}

bool TUserModel::setData(const QModelIndex& cell, const QVariant& value, int role) {
  TUserKeyword& record = FRows[cell.row()];
  TUserKeyword changed = record;
  if (role == Qt::CheckStateRole)
    changed.Enabled = value.toInt() == Qt::Checked;
  else
    changed.Keyword = value.toString();
  if (changed.Keyword == record.Keyword && changed.Enabled == record.Enabled) return true;
  try {
    record = FKeywords.Post(changed);
  } catch (const EDataSetError& error) {
    emit Refused(error.Message());
    return false;
  }
  emit dataChanged(cell.siblingAtColumn(0), cell.siblingAtColumn(kColumnCount - 1));
  return true;
}

QVariant TUserModel::headerData(int section, Qt::Orientation orientation, int role) const {
  constexpr const char* kCaptions[] = {N_("Keyword"), N_("Enabled"), N_("Modification")};
  if (role != Qt::DisplayRole || orientation != Qt::Horizontal) return {};
  return Tr(kCaptions[section]);
}

}  // namespace orv::keywords
