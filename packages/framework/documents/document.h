// An open label: the model, its file and the plug-ins that show it. Inside the host TzelDocuments
// owns it and holds the model's events of shapes, layout and user settings; plug-ins get these as
// an IZelDocumentListener. For the user-interface thread.
#pragma once

#include <QDateTime>
#include <QObject>
#include <QPointer>

#include "common/threads/waiter.h"
#include "model/document/objects_db.h"
#include "packages/framework/printing/print_faults.h"
#include "zelcorepluginframework_export.h"

namespace orv {

class TzelDocuments;

class ZELCOREPLUGINFRAMEWORK_EXPORT TzelDocument : public QObject {
  Q_OBJECT

 public:
  // One that stands alone, for programs without plug-ins.
  TzelDocument();

  // Null for one that stands alone.
  TzelDocuments* Documents() const { return FDocuments; }
  TzelObjectsDB& ObjectsDB() { return FObjectsDB; }
  const TzelObjectsDB& ObjectsDB() const { return FObjectsDB; }

  // It has no folder until the document has been saved.
  const QString& GetFilename() const { return FObjectsDB.FileName(); }
  QString DisplayName() const;
  bool HasFile() const;
  // Of the file that it was opened from as a template.
  const QString& PreviousFileName() const { return FPreviousFileName; }
  bool IsModified() const { return FObjectsDB.IsModified(); }
  bool IsReadOnly() const { return FObjectsDB.IsReadOnly(); }
  // While a driver has it.
  bool IsPrinting() const { return FIsPrinting; }
  int RegisteredCount() const;
  bool IsRegistered(const QObject& plugin) const;

  // Both answer whether it was saved, and have told the user why not. After a failure the document
  // has its old name. Save asks before it replaces what another program has saved meanwhile.
  bool Save();
  bool SaveAs(const QString& fileName);

  TAcceptedFaults AcceptedFaults;

  // For changes that the editor, if there is one, must not record.
  void BeginUndoLock();
  void EndUndoLock();
  std::function<void()> OnBeginUndoLock;
  std::function<void()> OnEndUndoLock;

 private:
  friend class TzelDocuments;
  // When the file was written last; null when there is none.
  static QDateTime FileTime(const QString& fileName, const TWait& wait);
  bool MayReplaceFile() const;
  void Write(const QString& fileName);

  TzelDocuments* FDocuments = nullptr;
  std::vector<QPointer<QObject>> FPlugins;
  QString FPreviousFileName;
  QDateTime FFileTime;  // of the file's content that this document knows
  bool FIsPrinting = false;
  bool FClosesAfterPrinting = false;
  TzelObjectsDB FObjectsDB;
};

using TDocumentUndoLock =
    THold<TzelDocument, &TzelDocument::BeginUndoLock, &TzelDocument::EndUndoLock>;

}  // namespace orv
