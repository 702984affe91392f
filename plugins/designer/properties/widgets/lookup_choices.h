// The page of the choice list editor on which the user picks the key field of a datasource, and the
// fields that the list shows.
#pragma once

#include <QWidget>

class QListWidget;

namespace orv {

class TSourceTree;
class TzelDatasource;
class TzelLookupDatalink;
class TzelObjectsDB;

class TLookupChoices : public QWidget {
 public:
  TLookupChoices();

  void Load(TzelObjectsDB& document, const TzelLookupDatalink& link);
  // Writes the chosen key field and list fields. Clears the link when the selected node is no
  // field.
  void Store(TzelLookupDatalink& link) const;

 private:
  void ShowFields();

  TSourceTree* FKeyField;
  QListWidget* FFieldList;
  TzelDatasource* FListedDatasource = nullptr;
};

}  // namespace orv
