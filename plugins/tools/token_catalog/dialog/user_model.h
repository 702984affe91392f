// The user's keywords as the rows of a table. Each change of a cell is stored at once.
#pragma once

#include <QAbstractTableModel>

#include "plugins/tools/token_catalog/stores/user_keywords.h"

namespace orv::keywords {

class TUserModel : public QAbstractTableModel {
  Q_OBJECT

 public:
  enum TColumn { kKeyword, kEnabled, kModification, kColumnCount };
  static constexpr int kSortRole = Qt::UserRole;

  TUserModel(TUserKeywords& keywords, QObject* parent)
      : QAbstractTableModel(parent), FKeywords(keywords) {}

  void Load();
  // Adds a row at the end and returns its keyword cell. The row is stored once it has a keyword.
  QModelIndex Append();
  // Removes the last row if it is still without a keyword.
  void DropUnstoredRow();
  // Deletes a keyword. Throws EDataSetError.
  void Delete(int row);

  int rowCount(const QModelIndex& parent = {}) const override;
  int columnCount(const QModelIndex&) const override { return kColumnCount; }
  Qt::ItemFlags flags(const QModelIndex& cell) const override;
  QVariant data(const QModelIndex& cell, int role) const override;
  bool setData(const QModelIndex& cell, const QVariant& value, int role) override;
  QVariant headerData(int section, Qt::Orientation orientation, int role) const override;

 signals:
  // A change of a cell could not be stored.
  void Refused(const QString& reason);

 private:
  TUserKeywords& FKeywords;
  std::vector<TUserKeyword> FRows;
};

}  // namespace orv::keywords
