// Loads a document's file and its entries.
#include "common/files/host_path.h"
#include "common/threads/waiter.h"
#include "container/engine/label/label_file.h"
#include "drawing/surface/surface.h"
#include "drawing/xml/xml_values.h"
#include "model/base/errors.h"
#include "model/devices/list/devices.h"
#include "model/document/datasources/connections.h"
#include "model/document/entries/layout_xml.h"
#include "model/document/objects_db.h"
#include "model/document/prompts/compound_prompts.h"
#include "model/document/verifier/verifier.h"
#include "model/document/widgets/counter.h"

namespace orv {

using enum TzelSaveLoadStep;

namespace {

using TUndoLock = THold<TZWDeSurface, &TZWDeSurface::BeginUndoLock, &TZWDeSurface::EndUndoLock>;

// The corrections for the oldest files, which have no history.
constexpr TzelCorrections kOldestCorrections{
    .Rotation = true, .Rotation2 = true, .StoredUnit = true};

QString WhyNoXML(std::string_view text) {
  pugi::xml_document document;
  return QString::fromUtf8(document.load_buffer(text.data(), text.size()).description());
}

// Old versions wrote "Element" instead of "o".
void LoadSettings(TzelBase& settings, pugi::xml_node root) {
  if (const pugi::xml_node node = root.child("o") ? root.child("o") : root.child("Element"))
    settings.LoadFromXML(node);
}

// Called by objects, which may outlive the document that loaded them. So the error is reported to
// the object's current document.
void ShapeLoadError(TZWDeShapeBase& shape, const QString& message, int errorNumber) {
  auto* const document = dynamic_cast<TzelObjectsDB*>(shape.ObjectsDB);
  if (document && document->OnObjectsDBLoadError)
    document->OnObjectsDBLoadError(*document, &shape, message, errorNumber);
}

void ShapeDuringLoad(TZWDeShapeBase& shape) {
  auto* const document = dynamic_cast<TzelObjectsDB*>(shape.ObjectsDB);
  if (document && document->OnShapeDuringLoadFromXML)
    document->OnShapeDuringLoadFromXML(*document, shape);
}

}  // namespace

int TzelObjectsDB::Load() {
  if (IsLoading()) return kAlreadyLoading;
  const auto file = std::make_shared<TzelSFS>();
  file->SetFilename(HostPath(FFileName));
  const auto layout = std::make_shared<pugi::xml_document>();
  const auto read = [file, layout] {
    if (!file->LoadLayout()) return false;
    // Parsed on the worker thread too, since for a large label this takes as long as making its
    // objects.
    if (xml::ParseInPlace(*layout, *file->DBObjects)) return true;
    // Parsing has changed the text, so it is read again for DoLoad, which reports what is wrong
    // with it.
    layout->reset();
    return file->LoadLayout();
  };
  if (!AwaitWorker(kReadingFile, read).get())
    throw EzelException(QString::fromStdString(file->GetErrorMessage()));

  FParsedLayout = std::move(*layout);
  const base::ScopeGuard done([this] { FParsedLayout.reset(); });
  const int result = DoLoad(*file);
  for (TzelCounter* const counter : WidgetList().GetCounterList()) counter->ValueWasSaved();
  FIsModified = false;
  FIsReadOnly = file->IsReadOnly();
  return result;
}

int TzelObjectsDB::DoLoad(const TLabelEntries& entries) {
  if (IsLoading()) return kAlreadyLoading;
  const base::ScopeGuard done([this] { FVersionIsInLayout = false; });
  const int result = LoadHistory(entries.History);
  return result == kLoaded ? LoadEntries(entries) : result;
}

int TzelObjectsDB::LoadEntry(TzelSaveLoadStep step, std::string_view text,
                             const TRootAccess& read) {
  FDBState.Include(DBState::odbInLoad);
  const base::ScopeGuard done([this] { FDBState.Exclude(DBState::odbInLoad); });
  pugi::xml_document document;
  if (step == zelslsObjects) document = std::move(FParsedLayout);
  if (!document.first_child() && !xml::Parse(document, text)) {
    Fire(OnDocumentLoadError, step, WhyNoXML(text));
    return kLayoutIsNoXML;
  }
  const pugi::xml_node root = document.child(RootNameOf(step));
  if (!root) return kLayoutHasNoRoot;
  Fire(OnBeforeLoad, root, step);
  try {
    read(root);
  } catch (...) {
    if (step == zelslsObjects) Fire(OnAfterLoad, root, step);
    throw;
  }
  Fire(OnAfterLoad, root, step);
  return kLoaded;
}

int TzelObjectsDB::TryLoadEntry(TzelSaveLoadStep step, std::string_view text,
                                const TRootAccess& read) {
  try {
    return LoadEntry(step, text, read);
  } catch (const std::exception& error) {
    Fire(OnDocumentLoadError, step, QString::fromUtf8(error.what()));
    return kLayoutReadInPart;
  }
}

int TzelObjectsDB::LoadHistory(const std::optional<std::string>& text) {
  FHistory.Clear();
  FCorrections = text ? TzelCorrections() : kOldestCorrections;
  if (!text) return kLoaded;
  const int result =
      text->empty() ? kLayoutIsNoXML
                    : TryLoadEntry(zelslsHistory, *text,
                                   [this](pugi::xml_node root) { FHistory.LoadFromXML(root); });
  FVersionIsInLayout = result == kLayoutIsNoXML;
  if (result != kLoaded) return FVersionIsInLayout ? kLoaded : kLoadRefused;

  const bool knowsLastSave = FHistory.Count() > 1;
  FHistory.SetCurrentIdx(knowsLastSave ? 1 : 0);
  const base::ScopeGuard done([this] { FHistory.SetCurrentIdx(0); });
  const TzelHostIdentity savedBy = FHistory.GetHost();
  if (knowsLastSave) FCorrections = savedBy.NeededCorrections();
  return !OnVersionCheck || OnVersionCheck(*this, savedBy) ? kLoaded : kLoadRefused;
}

int TzelObjectsDB::LoadEntries(const TLabelEntries& entries) {
  const TUndoLock lock(GetSurface());
  if (entries.LayoutProperties) {
    LoadEntry(zelslsLayoutProps, *entries.LayoutProperties,
              [this](pugi::xml_node root) { LoadSettings(FLayoutProperties, root); });
  }
  if (entries.UserSettings) {
    LoadEntry(zelslsUserSettings, *entries.UserSettings,
              [this](pugi::xml_node root) { LoadSettings(FUserSettings, root); });
  }
  if (entries.Devices) {
    TryLoadEntry(zelslsDevices, *entries.Devices, [this](pugi::xml_node root) {
      FDevices->Clear();
      FDevices->LoadFromXML(root);
      FDevices->Sort();
    });
  }
  const auto loadList = [this](TzelCustomCollection& list, TzelSaveLoadStep step,
                               const auto& text) {
    // Removes the content of the file that was loaded before.
    list.Clear();
    if (text && !text->empty())
      TryLoadEntry(step, *text, [&](pugi::xml_node root) { list.LoadFromXML(root); });
  };
  loadList(*FDBConnections, zelslsDBConnections, entries.DBConnections);
  loadList(*FCompoundPrompts, zelslsCompoundPrompts, entries.CompoundPrompts);

  const int result = LoadLayout(entries.DBObjects);
  if (result == kLoaded) LinkParts();
  return result;
}

int TzelObjectsDB::LoadLayout(const std::optional<std::string>& text) {
  const TSurfaceUpdate update(GetSurface());
  FLayers.Clear();
  RemoveBCVerifier();
  if (!text) return kNoLayout;
  return TryLoadEntry(zelslsObjects, *text, [this](pugi::xml_node root) { ReadLayout(root); });
}

void TzelObjectsDB::ReadLayout(pugi::xml_node root) {
  if (FVersionIsInLayout) FCorrections = TzelHostIdentity::FromRoot(root).NeededCorrections();
  const TLayerReader reader{
      *this, FCorrections,
      [this](const QString& message) { Fire(OnObjectsDBLoadError, nullptr, message, 0); },
      ShapeLoadError, ShapeDuringLoad};
  for (const pugi::xml_node node : root.children("Layer")) {
    // The layer is filled before it is added, so that observers of the layers find it complete.
    TzelLayerPtr layer = TLayerReader::Create(node);
    FLayers.Adopt(*layer);
    GiveDefaults(*layer);
    reader.Read(*layer, node);
    FLayers.Add(std::move(layer));
  }
  if (const pugi::xml_node node = root.child("BCVerif")) GetBCVerifier().LoadFromXML(node);
  CheckForDependencies();
  FLayers.SetActiveLayerByID(static_cast<uint32_t>(xml::ReadInt64(root, "ActiveL", 0)));
}

}  // namespace orv
