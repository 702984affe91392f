// The page of the upload dialog on which the user selects the database table, and its fields, for
// storing a label. Each selection is immediately stored in the document's connection.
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

  // Lists the tables and fields of the database. Null clears the lists. If the database cannot be
  // read, they only contain the current selection.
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
