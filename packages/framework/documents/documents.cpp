// The list of documents, which notifies the plug-ins of all changes.
#include "packages/framework/documents/documents.h"

#include <QFileInfo>

#include "common/threads/waiter.h"
#include "model/document/datasources/connections.h"
#include "packages/framework/interfaces/plugin_interfaces.h"
#include "packages/framework/plugins/plugin_manager.h"

namespace orv {
namespace {

TzelDocument* Find(const std::vector<TzelDocument*>& documents, const QString& fileName,
                   const QString& (TzelDocument::*nameOf)() const) {
  QStringList names;
  for (const TzelDocument* const document : documents) names += (document->*nameOf)();
  const auto keepSame = [fileName, names]() mutable {
    const QString wanted = QFileInfo(fileName).canonicalFilePath();
    names.removeIf([&](const QString& name) {
      const QFileInfo file(name);
      return wanted.isEmpty() || !file.isAbsolute() || file.canonicalFilePath() != wanted;
    });
    return names;
  };
  const QStringList same = AwaitWorker(kReadingFile, keepSame).get();
  const auto found = std::ranges::find_if(documents, [&](const TzelDocument* document) {
    return same.contains((document->*nameOf)());
  });
  return found == documents.end() ? nullptr : *found;
}

}  // namespace

TzelDocuments::TzelDocuments(TzelPfPluginManager& plugins) : FPlugins(plugins) {
  FMRUFiles.OnChange = [this] { TellAll(&IZelDocumentListener::OnDocumentMRUChange); };
}

TzelDocument* TzelDocuments::FindByFileName(const QString& fileName) const {
  return Find(FItems, fileName, &TzelDocument::GetFilename);
}

TzelDocument* TzelDocuments::FindByPreviousFileName(const QString& fileName) const {
  return Find(FItems, fileName, &TzelDocument::PreviousFileName);
}

void TzelDocuments::SetActiveDocument(TzelDocument* document) {
  if (document == FActive || (document && !IsOpen(*document))) return;
  FActive = document;
  if (OnActiveDocumentChanged) OnActiveDocumentChanged(document);
  // A plug-in may activate another document. In that case, the remaining plug-ins have already been
  // notified of that one.
  TellAll([&](auto& plugin) {
    if (FActive == document) plugin.OnActiveDocumentChange(document);
  });
  if (document && FActive == document) {
    // Some variables depend on the active label. While the document was loaded, another label was
    // active.
    const bool isModified = document->IsModified();
    document->ObjectsDB().UpdateVariables();
    document->ObjectsDB().SetIsModified(isModified);
  }
  emit Changed();
}

TzelDocument& TzelDocuments::Open(TDocumentPtr owned) {
  TzelDocument& document = *owned.release();
  document.setParent(this);
  FItems.push_back(&document);
  Follow(document);
  // Plug-ins may change the document when they show it for the first time. That does not count as a
  // modification.
  const bool isModified = document.IsModified();
  TellAll([&](auto& plugin) { plugin.OnBeforeNewDocument(document); });
  TellAll([&](auto& plugin) { plugin.OnNewDocument(document); });
  SetActiveDocument(&document);
  document.ObjectsDB().SetIsModified(isModified);
  Modified(document);
  return document;
}

void TzelDocuments::Follow(TzelDocument& document) {
  const auto shapeEvent = [this, &document](TzelShapeEventType type) {
    return [this, &document, type](TzelObjectsDB&, TZWDeShapeBase& shape) {
      TellRegistered(document, [&](auto& plugin) { plugin.OnShapeEvent(document, type, shape); });
      Modified(document);
    };
  };
  TzelObjectsDB& model = document.ObjectsDB();
  model.OnShapeCreate = shapeEvent(TzelShapeEventType::Create);
  model.OnShapeChange = shapeEvent(TzelShapeEventType::Change);
  model.OnShapeDestroy = shapeEvent(TzelShapeEventType::Destroy);
  model.OnNewLayer = shapeEvent(TzelShapeEventType::NewLayer);
  model.OnDeviceIdxChange = [this, &document](TzelObjectsDB&) { Modified(document); };
  std::function<void()>& connectionsChanged = model.GetDBConnections().OnChange;
  connectionsChanged = [this, &document, markModified = connectionsChanged] {
    markModified();
    Modified(document);
  };
  model.LayoutProperties().OnLayoutPropertiesChanged = model.UserSettings().OnUserSettingsChanged =
      [this, &document](IzelDocument* sender, TzelObjectsDBEventType type) {
        // The handler is also copied to working copies of the layout, which have no sender.
        if (!sender) return;
        TellRegistered(document, [&](auto& plugin) { plugin.OnDocumentEvent(document, type); });
        Modified(document);
      };
}

void TzelDocuments::Modified(TzelDocument& document) {
  if (document.ObjectsDB().GetDBState().Contains(DBState::odbDestroying)) return;
  TellRegistered(document, [&](auto& plugin) { plugin.OnDocumentModified(document); });
  emit Changed();
}

void TzelDocuments::Saved(TzelDocument& document) {
  FMRUFiles.Add(document.GetFilename(), document.ObjectsDB().LayoutProperties().Description());
  Modified(document);
}

void TzelDocuments::Register(TzelDocument& document, QObject& plugin) {
  if (document.IsRegistered(plugin)) return;
  document.FPlugins.emplace_back(&plugin);
  TellAll([&](auto& listener) { listener.OnDocumentRegister(plugin, document); });
}

void TzelDocuments::Unregister(TzelDocument& document, QObject& plugin) {
  if (std::erase(document.FPlugins, &plugin) == 0) return;
  TellAll([&](auto& listener) { listener.OnDocumentUnRegister(plugin, document); });
  if (document.RegisteredCount() == 0) Close(document);
}

bool TzelDocuments::CloseQuery(TzelDocument& document) {
  // Plug-ins that are not registered for the document are notified, but cannot prevent it from
  // being closed.
  TellAll([&](auto& plugin) {
    bool ignored = true;
    if (!document.IsRegistered(dynamic_cast<QObject&>(plugin)))
      plugin.OnCloseQueryDocument(document, ignored);
  });
  bool canClose = !document.IsPrinting();
  TellRegistered(document, [&](auto& plugin) {
    if (canClose) plugin.OnCloseQueryDocument(document, canClose);
  });
  if (canClose) Close(document);
  return canClose;
}

void TzelDocuments::Close(TzelDocument& document) {
  document.FClosesAfterPrinting = document.IsPrinting();
  if (document.IsPrinting() || std::erase(FItems, &document) == 0) return;
  if (FActive == &document) SetActiveDocument(nullptr);
  TellAll([&](auto& plugin) { plugin.OnClosingDocument(document); });
  document.FPlugins.clear();
  document.deleteLater();
  emit Changed();
}

void TzelDocuments::StartPrinting(TzelDocument& document) {
  document.FIsPrinting = true;
  TellAll([&](auto& plugin) { plugin.OnStartPrinting(document); });
}

void TzelDocuments::EndPrinting(TzelDocument& document) {
  document.FIsPrinting = false;
  TellAll([&](auto& plugin) { plugin.OnEndPrinting(document); });
  if (document.FClosesAfterPrinting) Close(document);
  emit Changed();
}

bool TzelDocuments::IsOpen(const TzelDocument& document) const {
  return std::ranges::find(FItems, &document) != FItems.end();
}

void TzelDocuments::TellAll(const TNotice& notice) const {
  for (IZelDocumentListener* const plugin : FPlugins.All<IZelDocumentListener>()) notice(*plugin);
}

void TzelDocuments::TellRegistered(TzelDocument& document, const TNotice& notice) {
  // Iterates over a copy, because a plug-in may unregister itself when a document is being closed.
  for (QObject* const plugin : std::vector(document.FPlugins)) {
    auto* const listener = qobject_cast<IZelDocumentListener*>(plugin);
    if (listener && document.IsRegistered(*plugin)) notice(*listener);
  }
}

}  // namespace orv
