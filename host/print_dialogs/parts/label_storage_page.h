// The page of the upload dialog that chooses the table, and its fields, in which a label is stored.
// Each choice goes to the document's connection at once.
#pragma once

#include <QWidget>

class QCheckBox;
class QComboBox;

namespace orv {

class TzelDBConnection;

class TLabelStoragePage : public QWidget {
  Q_OBJECT

 public:
  TLabelStoragePage();

  // Lists the tables and fields of the database; null empties the lists. If the database cannot be
  // read, they hold only the present choice.
  void SetConnection(TzelDBConnection* value);
  bool IsComplete() const;

 signals:
  void Edited();

 private:
  void ListFields();

  TzelDBConnection* FConnection = nullptr;
  QComboBox* FTable;
  QComboBox* FNameField;
  QComboBox* FLabelField;
  QCheckBox* FFonts;
  QCheckBox* FPictures;
};

}  // namespace orv
