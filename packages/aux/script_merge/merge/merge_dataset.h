// The base class for merges whose jobs are read from a file and accessed like the records of a
// dataset. Derived classes implement the file format.
#pragma once

#include <QFile>
#include <pugixml.hpp>

#include "packages/aux/script_merge/merge/script_merge.h"

namespace orv {

class ZELBASICXMLMERGE_EXPORT TzelBasicScriptMergeCustomDataset
    : public TzelBasicScriptMergeCustom {
 public:
  TzelBasicScriptMergeCustomDataset() { FIndex = -1; }

  // Opens the file. If it is missing, locked or still being written, waits for up to two seconds.
  // Returns false after an error, which is reported through OnError. There is no current job until
  // First is called.
  bool Open(const QString& fileName);
  bool Active() const { return FActive; }
  // If the value is true, opens Filename. Otherwise closes it and removes the jobs.
  void SetActive(bool value);

  int GetCount() const override { return static_cast<int>(FLayouts.size()); }
  int RecNo() const { return FIndex; }
  bool Bof() const { return FBof; }
  bool Eof() const { return FEof; }
  void First();
  void Next();
  void Previous();
  void Last();

  QString Filename;
  std::function<void()> OnBeforeScroll;
  std::function<void()> OnAfterScroll;
  std::function<void()> OnAfterOpen;

 protected:
  // Adds the file's jobs with NewLayoutInfos, and may keep the file open. False or an exception
  // refuses the file. A file that was written just now is tried again.
  virtual bool DoOnFileStreamOpened(std::unique_ptr<QFile>& /*stream*/) { return false; }
  // Called after each move to another job. False suppresses OnAfterScroll.
  virtual bool OnRecordMove() { return true; }
  virtual void DoOnActive();
  virtual void DoAfterOpen();
  void ClearLayoutInfos() override;

  int FPreviousIndex = -1;

 private:
  void MoveTo(int index, bool bof, bool eof);
  void Moved();

  bool FActive = false;
  bool FBof = true;
  bool FEof = true;
};

// Keeps a node of an XML document for each job.
class ZELBASICXMLMERGE_EXPORT TzelBasicScriptXMLMerge : public TzelBasicScriptMergeCustomDataset {
 protected:
  bool OnRecordMove() override;
  void ClearLayoutInfos() override;

  pugi::xml_document FXMLDocument;
  pugi::xml_node FLayoutRoot;
  std::vector<pugi::xml_node> FNodeList;
  pugi::xml_node FRecordNode;  // the node of the current job
};

}  // namespace orv
