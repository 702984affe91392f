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
  // Makes a document that belongs to no TzelDocuments, for programs without plug-ins.
  TzelDocument();

  // Returns the open documents to which this one belongs, or null if there are none.
  TzelDocuments* Documents() const { return FDocuments; }
  TzelObjectsDB& ObjectsDB() { return FObjectsDB; }
  const TzelObjectsDB& ObjectsDB() const { return FObjectsDB; }

  // The file's name, which has no folder until the document has been saved.
  const QString& GetFilename() const { return FObjectsDB.FileName(); }
  QString DisplayName() const;
  bool HasFile() const;
  // The name of the template that the document was opened from.
  const QString& PreviousFileName() const { return FPreviousFileName; }
  bool IsModified() const { return FObjectsDB.IsModified(); }
  // A copy of a read-only template has no file yet, so it is not read-only itself.
  bool IsReadOnly() const { return HasFile() && FObjectsDB.IsReadOnly(); }
  // Whether the file is one of the sample labels that come with the program.
  bool IsSample() const;
  // Whether saving has to ask for a name, because there is no file yet, or none to be replaced.
  bool NeedsNewName() const { return !HasFile() || IsReadOnly() || IsSample(); }
  // Whether a driver is printing the document.
  bool IsPrinting() const { return FIsPrinting; }
  int RegisteredCount() const;
  bool IsRegistered(const QObject& plugin) const;

  // Both functions return whether the document was saved. After an error, which is displayed, the
  // document keeps its old name. Save asks the user before replacing a file that another program
  // has changed in the meantime.
  bool Save();
  bool SaveAs(const QString& fileName);

  TAcceptedFaults AcceptedFaults;

  // Between BeginUndoLock and EndUndoLock, the editor does not record changes for undo.
  void BeginUndoLock();
  void EndUndoLock();
  std::function<void()> OnBeginUndoLock;
  std::function<void()> OnEndUndoLock;

 private:
  friend class TzelDocuments;
  // The time of the file's last change; null when there is no file.
  static QDateTime FileTime(const QString& fileName, const TWait& wait);
  bool MayReplaceFile() const;
  void Write(const QString& fileName);

  TzelDocuments* FDocuments = nullptr;
  std::vector<QPointer<QObject>> FPlugins;
  QString FPreviousFileName;
  // Time of the last change of the file that this document has read or written.
  QDateTime FFileTime;
  bool FIsPrinting = false;
  bool FClosesAfterPrinting = false;
  TzelObjectsDB FObjectsDB;
};

using TDocumentUndoLock =
    THold<TzelDocument, &TzelDocument::BeginUndoLock, &TzelDocument::EndUndoLock>;

}  // namespace orv
