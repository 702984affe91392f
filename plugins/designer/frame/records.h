// Steps through the records of a label's database. What the label shows of them is not recorded for
// undo. Without a database nothing moves, and there are no records.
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
  // A number beyond either end counts as that end.
  void DSGotoRecord(int number);

 private:
  void Move(const std::function<void(TzelDBConnections&)>& move);

  TZWDeEditor& FEditor;
  TzelObjectsDB& FDocument;
};

}  // namespace orv
