// Moves through the records of a label's database. Undo does not include these moves. For a label
// without a database, the functions do nothing and the number of records is 0.
#pragma once

#include "drawing/editor/editor.h"

namespace orv {

class TDataSet;
class TzelDBConnections;
class TzelObjectsDB;

class TRecordNavigator {
 public:
  TRecordNavigator(TZWDeEditor& editor, TzelObjectsDB& document);

  TDataSet* GetDataset() const;
  // The number of the current record, counted from 1.
  int DSRecNo() const;
  int DSRecCount() const;
  bool CanGoBack() const;
  bool CanGoOn() const;

  void DSGotoFirst();
  void DSGotoPrevious();
  void DSGotoNext();
  void DSGotoLast();
  // A number beyond either end selects the record at that end.
  void DSGotoRecord(int number);

 private:
  void Move(const std::function<void(TzelDBConnections&)>& move);

  TZWDeEditor& FEditor;
  TzelObjectsDB& FDocument;
};

}  // namespace orv
