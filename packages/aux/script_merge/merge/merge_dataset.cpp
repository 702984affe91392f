#include "packages/aux/script_merge/merge/merge_dataset.h"

#include <sys/file.h>

#include <QDateTime>
#include <QThread>

#include "common/text/translate.h"

namespace orv {
namespace {

using TDataset = TzelBasicScriptMergeCustomDataset;

constexpr int kAttempts = 20;
constexpr int kPauseMs = 100;

// Opens and locks the file. Returns null if it is missing or locked by another program.
std::unique_ptr<QFile> OpenExclusively(const QString& fileName) {
  auto file = std::make_unique<QFile>(fileName);
  const bool isMine =
      file->open(QIODevice::ReadOnly) && flock(file->handle(), LOCK_EX | LOCK_NB) == 0;
  return isMine ? std::move(file) : nullptr;
}

// Returns whether the file was changed just now. Few programs lock a file while they write it, so
// it may still be incomplete.
bool MayBeUnfinished(const QFile& file) {
  const QDateTime written = file.fileTime(QFileDevice::FileModificationTime);
  return written.msecsTo(QDateTime::currentDateTime()) < kAttempts * kPauseMs;
}

}  // namespace

bool TDataset::Open(const QString& fileName) {
  Filename = fileName;
  DoOnActive();
  QString reason = QString::asprintf(gettext("Access error to file %s"), qUtf8Printable(Filename));
  bool isWorthWaiting = true;
  for (int attempt = 0; !FActive && isWorthWaiting && attempt < kAttempts; ++attempt) {
    if (attempt > 0) QThread::msleep(kPauseMs);
    std::unique_ptr<QFile> stream = OpenExclusively(Filename);
    if (!stream) continue;
    isWorthWaiting = MayBeUnfinished(*stream);
    ClearLayoutInfos();
    try {
      FActive = DoOnFileStreamOpened(stream);
    } catch (const std::exception& error) {
      reason = QString::fromUtf8(error.what());
    }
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
