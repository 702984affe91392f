// The tool window "File List", for plug-ins that work through the files of a watched folder: they
// take FirstFileFromList, and call DeleteFileFromList when they are done with it.
#pragma once

#include "packages/aux/core/file_list/dir_watch.h"
#include "packages/aux/core/file_list/file_list_frame.h"
#include "packages/framework/forms/dock_form.h"

namespace orv {

class ZELCORE09_EXPORT TfrmFileList : public TfrmTool {
  Q_OBJECT

 public:
  explicit TfrmFileList(QWidget* owner);

  // Returns the shared window. The first call creates it, and its `owner` deletes it.
  static TfrmFileList& CreateFileListForm(QWidget* owner);
  // Shows the shared window at the position that `storage` remembers.
  static TfrmFileList& ShowFileListForm(QWidget* owner, TzelIniFile* storage);
  // Shows another window of this kind.
  static TfrmFileList& NewFileListForm(QWidget* owner);
  // Sets the settings file in which the window's position is stored.
  void UpdateStyle(TzelIniFile* storage) { GetjvFormStorage().AppStorage = storage; }

  TFrame1& FileListFrame() const { return *FFrame; }

  const QString& Directory() const { return FDirWatch.Directory(); }
  void SetDirectory(const QString& value);
  const QString& FileFilter() const { return FDirWatch.FileFilter(); }
  void SetFileFilter(const QString& value) { FDirWatch.SetFileFilter(value); }
  bool ForceUseTimer() const { return FDirWatch.ForceUseTimer(); }
  void SetForceUseTimer(bool value) { FDirWatch.SetForceUseTimer(value); }
  int SurvInterval() const { return FDirWatch.SurvInterval(); }
  void SetSurvInterval(int value) { FDirWatch.SetSurvInterval(value); }
  bool DirWatchEnabled() const { return FDirWatch.Enabled(); }
  void SetDirWatchEnabled(bool value) { FDirWatch.SetEnabled(value); }

  // Returns the number of files that the watch has found. FileListCount is the number of files in
  // the displayed list.
  int FileCount() const { return static_cast<int>(FDirWatch.FileList.size()); }
  int FileListCount() const;
  // The full name of the first file; empty when the list is empty.
  QString FirstFileFromList() const;
  // Removes the file from the list, and not from the disk.
  void DeleteFileFromList(int index);

  void SetOnCancelCurrentJob(std::function<void()> value);

  // Not used by this class. The owner can store any number here.
  int Priority = 0;
  // OnNotify is called before the list is updated, and OnFileChange afterwards.
  TqvDirWatch::TOnNotifyEvent OnNotify;
  std::function<void()> OnFileChange;

 protected:
  void hideEvent(QHideEvent* event) override;

 private:
  TqvDirWatch FDirWatch;
  TFrame1* FFrame;
};

}  // namespace orv
