// The open documents of the host, and which of them is the active one. It tells the plug-ins what
// happens to them (IZelDocumentListener). A document closes when the last plug-in that registered
// for it unregisters; it is deleted when the event loop is reached again.
#pragma once

#include "packages/framework/documents/document.h"
#include "packages/framework/documents/mru_files.h"

namespace orv {

class IZelDocumentListener;
class IZelExportFilterPlugin;
class IZelImportFilterPlugin;
class TzelPfPluginManager;

class ZELCOREPLUGINFRAMEWORK_EXPORT TzelDocuments : public QObject {
  Q_OBJECT

 public:
  explicit TzelDocuments(TzelPfPluginManager& plugins);

  const std::vector<TzelDocument*>& Items() const { return FItems; }
  int Count() const { return static_cast<int>(FItems.size()); }
  // These give null for none. They throw ECancelled, since they read the files' folders.
  TzelDocument* FindByFileName(const QString& fileName) const;
  TzelDocument* FindByPreviousFileName(const QString& fileName) const;
  TzelDocument* ActiveDocument() const { return FActive; }
  void SetActiveDocument(TzelDocument* document);
  TzelMRUFiles& MRUFiles() { return FMRUFiles; }

  // Each makes the active document. Those that read a file give null when the user has cancelled
  // that, and when it failed or was refused; the user has seen why. `setUp` runs before the document
  // gets its first layer, and before any plug-in sees it.
  TzelDocument& NewDocument(const std::function<void(TzelObjectsDB&)>& setUp = {});
  // Of a file that is open already it gives that document.
  TzelDocument* LoadDocument(const QString& fileName);
  // A copy of a file that has no file itself; with `clearContent` only its page and settings.
  TzelDocument* DuplicateDocument(const QString& fileName, bool clearContent);
  TzelDocument* ImportDocument(IZelImportFilterPlugin& filter, const QString& fileName,
                               bool isLastFile, bool& autoClose);

  bool SaveDocument(TzelDocument& document) { return document.Save(); }
  bool ExportDocument(IZelExportFilterPlugin& filter, TzelDocument& document,
                      const QString& fileName);
  // Detaches it from its file, so that saving asks for a name.
  void ClearFileName(TzelDocument& document);

  void Register(TzelDocument& document, QObject& plugin);
  void Unregister(TzelDocument& document, QObject& plugin);
  // Closes it unless it is being printed or one of its plug-ins refuses.
  bool CloseQuery(TzelDocument& document);

  // Enclose a driver's work. Until EndPrinting the document cannot be closed.
  void StartPrinting(TzelDocument& document);
  void EndPrinting(TzelDocument& document);

  // Whether a file is copied to ".bak" before a document is first saved over it.
  bool GenerateBakFile = true;

  // For the host. An error without an object may also come later, from a database.
  std::function<void(TzelDocument&, TZWDeShapeBase* object, const QString& message)>
      OnLoadObjectError;
  std::function<void(TzelDocument&, int step, const QString& message)> OnLoadStepError;
  std::function<bool(TzelDocument&, const TzelHostIdentity& savedBy)> OnVersionCheck;
  std::function<void(TzelDocument&)> OnDocumentLoaded;
  std::function<void(const QString& fileName)> OnFileNotFound;
  std::function<void(TzelDocument*)> OnActiveDocumentChanged;
  std::function<bool(TZWDeShapeBase& object, const QString& word)> OnKeyWordCheck;
  std::function<void(TzelTextFormatting&)> OnKeyWordFormat;

 signals:
  // A document was opened, closed, activated, changed or saved.
  void Changed();

 private:
  friend class TzelDocument;
  using TDocumentPtr = std::unique_ptr<TzelDocument>;
  using TNotice = std::function<void(IZelDocumentListener&)>;

  TDocumentPtr Create();
  TDocumentPtr Read(const QString& fileName);
  TzelDocument& Open(TDocumentPtr document);
  void Follow(TzelDocument& document);
  void Close(TzelDocument& document);
  void Saved(TzelDocument& document);
  void Modified(TzelDocument& document);
  bool IsOpen(const TzelDocument& document) const;
  QString NextUntitledName();
  void TellAll(const TNotice& notice) const;
  static void TellRegistered(TzelDocument& document, const TNotice& notice);

  TzelPfPluginManager& FPlugins;
  std::vector<TzelDocument*> FItems;  // its children
  TzelDocument* FActive = nullptr;
  TzelMRUFiles FMRUFiles;
  int FUntitledCount = 0;
};

}  // namespace orv
