#include "packages/aux/script_merge/merge/merge_dataset.h"

#include <sys/file.h>

#include <QThread>

#include "common/text/translate.h"

namespace orv {
namespace {

using TDataset = TzelBasicScriptMergeCustomDataset;

// Null when it does not come free.
std::unique_ptr<QFile> OpenExclusively(const QString& fileName) {
  constexpr int kAttempts = 20;
  for (int attempt = 0; attempt < kAttempts; ++attempt, QThread::msleep(100)) {
    auto file = std::make_unique<QFile>(fileName);
    if (file->open(QIODevice::ReadOnly) && flock(file->handle(), LOCK_EX | LOCK_NB) == 0)
      return file;
  }
  return nullptr;
}

}  // namespace

bool TDataset::Open(const QString& fileName) {
  Filename = fileName;
  DoOnActive();
  QString reason = QString::asprintf(gettext("Access error to file %s"), qUtf8Printable(Filename));
  try {
    std::unique_ptr<QFile> stream = OpenExclusively(Filename);
    FActive = stream && DoOnFileStreamOpened(stream);
  } catch (const std::exception& error) {
    reason = QString::fromUtf8(error.what());
  }
  if (FActive) {
    DoAfterOpen();
  } else {
    ClearLayoutInfos();
    ReportError(OnError, reason);
  }
  return FActive;
}

void TDataset::SetActive(bool value) {
  if (!value) return DoOnActive();
  if (!Filename.isEmpty()) Open(Filename);
}

void TDataset::DoOnActive() {
  FActive = false;
  ClearLayoutInfos();
}

void TDataset::DoAfterOpen() {
  if (OnAfterOpen) OnAfterOpen();
}

void TDataset::ClearLayoutInfos() {
  TzelBasicScriptMergeCustom::ClearLayoutInfos();
  FPreviousIndex = -1;
  FBof = FEof = true;
}

void TDataset::First() {
  if (GetCount() == 0) return;
  FBof = true;
  FIndex == 0 ? Moved() : MoveTo(0, true, false);
}

void TDataset::Next() {
  if (FIndex < GetCount() - 1) return MoveTo(FIndex + 1, false, false);
  FEof = true;
  Moved();
}

void TDataset::Previous() {
  if (FIndex >= 1) return MoveTo(FIndex - 1, false, false);
  FBof = true;
  Moved();
}

void TDataset::Last() {
  if (GetCount() > 0) MoveTo(GetCount() - 1, false, true);
}

void TDataset::MoveTo(int index, bool bof, bool eof) {
  if (OnBeforeScroll) OnBeforeScroll();
  FIndex = index;
  FBof = bof;
  FEof = eof;
  Moved();
}

void TDataset::Moved() {
  if (OnRecordMove() && OnAfterScroll) OnAfterScroll();
}

bool TzelBasicScriptXMLMerge::OnRecordMove() {
  if (std::exchange(FPreviousIndex, FIndex) == FIndex) return false;
  FRecordNode = FNodeList.at(FIndex);
  return true;
}

void TzelBasicScriptXMLMerge::ClearLayoutInfos() {
  TzelBasicScriptMergeCustomDataset::ClearLayoutInfos();
  FNodeList.clear();
  FLayoutRoot = FRecordNode = {};
  FXMLDocument.reset();
}

}  // namespace orv
