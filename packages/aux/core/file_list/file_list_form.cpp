#include "packages/aux/core/file_list/file_list_form.h"

#include <QListWidget>

#include "common/text/translate.h"

namespace orv {

TfrmFileList::TfrmFileList(QWidget* owner)
    : TfrmTool("frmFileList", N_("File List"), owner), FFrame(new TFrame1) {
  setWidget(FFrame);
  setFloating(true);
  resize(254, 356);
  FDirWatch.OnNotify = [this](TWatchAction action, const QString& fileName) {
    if (OnNotify) OnNotify(action, fileName);
    FFrame->DoFileListUpdate();
    if (OnFileChange) OnFileChange();
  };
  FDirWatch.OnError = std::bind_front(&TFrame1::ShowError, FFrame);
}

TfrmFileList& TfrmFileList::CreateFileListForm(QWidget* owner) {
  static QPointer<TfrmFileList> shared;
  if (!shared) shared = new TfrmFileList(owner);
  return *shared;
}

TfrmFileList& TfrmFileList::ShowFileListForm(QWidget* owner, TzelIniFile* storage) {
  TfrmFileList& form = CreateFileListForm(owner);
  form.UpdateStyle(storage);
  if (!form.isVisible() && form.isFloating()) form.GetjvFormStorage().RestorePlacement();
  form.BringToFront();
  return form;
}

TfrmFileList& TfrmFileList::NewFileListForm(QWidget* owner) {
  auto* const form = new TfrmFileList(owner);
  form->BringToFront();
  return *form;
}

void TfrmFileList::hideEvent(QHideEvent* event) {
  if (isFloating()) GetjvFormStorage().SavePlacement();
  TfrmTool::hideEvent(event);
}

void TfrmFileList::SetDirectory(const QString& value) {
  FDirWatch.SetDirectory(value);
  FFrame->SetDirWatch(&FDirWatch);
}

int TfrmFileList::FileListCount() const {
  return FFrame->ListBox().count();
}

QString TfrmFileList::FirstFileFromList() const {
  return FileCount() > 0 ? FDirWatch.DirectoryPath() + FDirWatch.FileList.front() : QString();
}

void TfrmFileList::DeleteFileFromList(int index) {
  if (index >= 0 && index < FileCount()) FDirWatch.FileList.removeAt(index);
}

void TfrmFileList::SetOnCancelCurrentJob(std::function<void()> value) {
  FFrame->OnCancelCurrentJob = std::move(value);
}

}  // namespace orv
