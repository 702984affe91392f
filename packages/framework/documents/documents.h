// The open documents of the host, and the active one among them. This class informs the plug-ins
// about their changes (IZelDocumentListener). A document closes when the last plug-in that
// registered for it unregisters. It is deleted when control returns to the event loop.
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
  // Returns the open document with this file name, or null if there is none. Like
  // FindByPreviousFileName, throws ECancelled if the user cancels waiting for a slow folder.
  TzelDocument* FindByFileName(const QString& fileName) const;
  TzelDocument* FindByPreviousFileName(const QString& fileName) const;
  TzelDocument* ActiveDocument() const { return FActive; }
  void SetActiveDocument(TzelDocument* document);
  TzelMRUFiles& MRUFiles() { return FMRUFiles; }

  // Creates a document and makes it the active one. `setUp` runs before the document gets its first
  // layer, and before any plug-in sees it.
  TzelDocument& NewDocument(const std::function<void(TzelObjectsDB&)>& setUp = {});
  // Opens a file, or activates its document if it is already open. Returns null if the user
  // cancels, or if the file cannot be read, which is displayed.
  TzelDocument* LoadDocument(const QString& fileName);
  // Opens a copy of a file, which has no file name itself. `clearContent` keeps only the page and
  // the settings. Returns null if the file was not read.
  TzelDocument* DuplicateDocument(const QString& fileName, bool clearContent);
  TzelDocument* ImportDocument(IZelImportFilterPlugin& filter, const QString& fileName,
                               bool isLastFile, bool& autoClose);

  bool SaveDocument(TzelDocument& document) { return document.Save(); }
  bool ExportDocument(IZelExportFilterPlugin& filter, TzelDocument& document,
                      const QString& fileName);
  // Separates the document from its file, so that saving it requests a name.
  void ClearFileName(TzelDocument& document);

  void Register(TzelDocument& document, QObject& plugin);
  void Unregister(TzelDocument& document, QObject& plugin);
  // Closes the document, unless it is being printed or one of its plug-ins refuses.
  bool CloseQuery(TzelDocument& document);

  // StartPrinting and EndPrinting enclose a driver's work. In between, the document cannot be
  // closed.
  void StartPrinting(TzelDocument& document);
  void EndPrinting(TzelDocument& document);

  // Whether the old file is copied to ".bak" when a document is saved for the first time.
  bool GenerateBakFile = true;

  // The following events are for the host. An error without an object can also occur later, when a
  // database is accessed.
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
  std::vector<TzelDocument*> FItems;  // children of this object
  TzelDocument* FActive = nullptr;
  TzelMRUFiles FMRUFiles;
  int FUntitledCount = 0;
};

}  // namespace orv
