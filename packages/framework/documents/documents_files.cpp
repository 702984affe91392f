// Creates, loads, imports and exports documents.
#include <QFileInfo>

#include "common/errors.h"
#include "common/text/translate.h"
#include "model/document/datasources/connections.h"
#include "packages/framework/documents/documents.h"
#include "packages/framework/forms/task_dialog.h"
#include "packages/framework/interfaces/filter_interfaces.h"
#include "packages/framework/interfaces/plugin_interfaces.h"
#include "packages/framework/waiting/waiting.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

void ShowLoadError(const QString& fileName, const char* reason) {
  ShowTaskDialog(nullptr, {.Title = Tr("Loading file"),
                           .Content = QString::asprintf(gettext("Unable to open the file %s\r\n%s"),
                                                        qUtf8Printable(fileName), reason),
                           .Icon = QMessageBox::Critical});
}

void GiveFirstLayer(TzelObjectsDB& model) {
  if (model.GetLayerCount() == 0) model.CreateNewLayer();
  model.UpdateLayersSize();
}

}  // namespace

TzelDocuments::TDocumentPtr TzelDocuments::Create() {
  auto owned = std::make_unique<TzelDocument>();
  TzelDocument& document = *owned;
  document.FDocuments = this;
  TzelObjectsDB& model = document.ObjectsDB();
  model.OnObjectsDBLoadError = [this, &document](auto&, auto* object, const QString& message, int) {
    if (OnLoadObjectError) OnLoadObjectError(document, object, message);
  };
  model.OnDocumentLoadError = [this, &document](auto&, auto step, const QString& message) {
    if (OnLoadStepError) OnLoadStepError(document, static_cast<int>(step), message);
  };
  model.OnWordFormatting = [this](TZWDeShapeBase& text, const QString& word, bool& isKeyword,
                                  bool&) {
    isKeyword = OnKeyWordCheck && OnKeyWordCheck(text, word);
  };
  model.OnGetKWGlobalFormat = [this](TZWDeShapeBase&, TzelTextFormatting& formatting) {
    if (OnKeyWordFormat) OnKeyWordFormat(formatting);
  };
  return owned;
}

TzelDocuments::TDocumentPtr TzelDocuments::Read(const QString& fileName) {
  TDocumentPtr document = Create();
  TzelObjectsDB& model = document->ObjectsDB();
  bool isAccepted = true;
  model.OnVersionCheck = [&](TzelObjectsDB&, const TzelHostIdentity& savedBy) {
    return isAccepted = !OnVersionCheck || OnVersionCheck(*document, savedBy);
  };
  try {
    if (!FileExists(fileName)) {
      if (OnFileNotFound) OnFileNotFound(fileName);
      return nullptr;
    }
    model.SetFileName(QFileInfo(fileName).absoluteFilePath());
    document->FFileTime = TzelDocument::FileTime(fileName, kReadingFile);
    const int result = model.Load();
    model.OnVersionCheck = nullptr;
    if (!isAccepted) return nullptr;
    if (result != kLoaded && result != kLayoutReadInPart)
      throw Ezel(Tr("It is damaged, or it is not a label."));
    model.GetDBConnections().Connect(true);
    GiveFirstLayer(model);
    model.SetIsModified(false);
  } catch (const ECancelled&) {
    return nullptr;
  } catch (const std::exception& error) {
    ShowLoadError(fileName, error.what());
    return nullptr;
  }
  return document;
}

QString TzelDocuments::NextUntitledName() {
  return QString::asprintf(gettext("Label%d"), ++FUntitledCount) + u".zel"_s;
}

TzelDocument& TzelDocuments::NewDocument(const std::function<void(TzelObjectsDB&)>& setUp) {
  TDocumentPtr document = Create();
  TzelObjectsDB& model = document->ObjectsDB();
  model.SetFileName(NextUntitledName());
  if (setUp) setUp(model);
  GiveFirstLayer(model);
  model.SetIsModified(false);
  return Open(std::move(document));
}

TzelDocument* TzelDocuments::LoadDocument(const QString& fileName) {
  TzelDocument* open = nullptr;
  try {
    open = FindByFileName(fileName);
  } catch (const ECancelled&) {
    return nullptr;
  }
  if (open) {
    TellAll([&](auto& plugin) { plugin.OnReOpenDocument(*open); });
    SetActiveDocument(open);
    return open;
  }
  TDocumentPtr read = Read(fileName);
  if (!read) return nullptr;
  FMRUFiles.Add(read->GetFilename(), read->ObjectsDB().LayoutProperties().Description());
  TzelDocument& document = Open(std::move(read));
  if (OnDocumentLoaded) OnDocumentLoaded(document);
  return &document;
}

TzelDocument* TzelDocuments::DuplicateDocument(const QString& fileName, bool clearContent) {
  TDocumentPtr document = Read(fileName);
  if (!document) return nullptr;
  if (clearContent) {
    const TDocumentPtr original = std::exchange(document, Create());
    document->ObjectsDB().Assign(original->ObjectsDB(), true);
    document->ObjectsDB().GetDBConnections().Connect(true);
    GiveFirstLayer(document->ObjectsDB());
  }
  ClearFileName(*document);
  return &Open(std::move(document));
}

void TzelDocuments::ClearFileName(TzelDocument& document) {
  document.FPreviousFileName = document.GetFilename();
  document.ObjectsDB().SetFileName(NextUntitledName());
  document.ObjectsDB().SetIsModified(false);
  Modified(document);
}

TzelDocument* TzelDocuments::ImportDocument(IZelImportFilterPlugin& filter, const QString& fileName,
                                            bool isLastFile, bool& autoClose) {
  TDocumentPtr document = Create();
  TzelObjectsDB& model = document->ObjectsDB();
  model.SetFileName(QFileInfo(fileName).completeBaseName() + u".zel"_s);
  try {
    if (!filter.ImportFile(fileName, *document, autoClose, isLastFile)) return nullptr;
  } catch (const ECancelled&) {
    return nullptr;
  } catch (const std::exception& error) {
    ShowLoadError(fileName, error.what());
    return nullptr;
  }
  const bool isSaved = document->HasFile() && !model.IsModified();
  GiveFirstLayer(model);
  model.SetIsModified(!isSaved);
  return &Open(std::move(document));
}

bool TzelDocuments::ExportDocument(IZelExportFilterPlugin& filter, TzelDocument& document,
                                   const QString& fileName) {
  const TDocumentUndoLock lock(document);
  return filter.ExportFile(document, fileName);
}

}  // namespace orv
