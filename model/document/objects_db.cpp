// Creates and destroys a document with its parts, and reacts to their changes.
#include "model/document/objects_db.h"

#include "common/date_time/date_time_syntax.h"
#include "common/text/translate.h"
#include "drawing/editor/editor.h"
#include "model/devices/list/devices.h"
#include "model/document/datasources/connections.h"
#include "model/document/parts/persistent.h"
#include "model/document/prompts/compound_prompts.h"
#include "model/document/values/value_text.h"
#include "model/document/verifier/verifier.h"

namespace orv {

using namespace Qt::StringLiterals;

TzelObjectsDB::TzelObjectsDB()
    : FFormatSettings(UserFormat()),
      FDevices(std::make_unique<TzelDevices>()),
      FDBConnections(std::make_unique<TzelDBConnections>(this)),
      FCompoundPrompts(std::make_unique<TzelCompoundPrompts>(this)) {
  FollowParts();
  FollowSurface();
}

TzelObjectsDB::~TzelObjectsDB() {
  FDBState = DBState::odbDestroying;
  if (FSurfaceClient.Sender()) FSurfaceClient.Sender()->UnRegisterClient(FSurfaceClient);
  FLayers.OnActiveLayerChange = nullptr;
  FDBConnections->OnChange = nullptr;
  // Deletes the objects before the members that they may still use.
  FLayers.Clear();
  FDBConnections->Clear();
}

void TzelObjectsDB::FollowParts() {
  FLayers.OnActiveLayerChange = [this] { Fire(OnActiveLayerChange); };
  FLayers.OnNewLayer = [this](TZWDeLayer& layer) {
    FIsModified = true;
    if (!IsLoading()) GiveDefaults(layer);
    Fire(OnNewLayer, layer);
  };
  FDevices->OnChange = [this](TzelDevices&) { FIsModified = true; };
  FDevices->OnDeviceIndexChanged = [this](TzelDevices&) {
    FIsModified = true;
    Fire(OnDeviceIdxChange);
  };
  FDBConnections->OnChange = FCompoundPrompts->OnChange = [this] { FIsModified = true; };
  FDBConnections->OnDBError = [this](auto&, TzelDBConnection& connection, const QString& message) {
    Fire(OnObjectsDBLoadError, nullptr,
         QString::asprintf(gettext("Error in database connection %s\r\n%s"),
                           qUtf8Printable(connection.ConnectionName()), qUtf8Printable(message)),
         0);
  };
}

void TzelObjectsDB::FollowSurface() {
  const auto passOn = [this](const TzelShapeEvent& event) {
    return [this, &event](TZWDeSurface&, TZWDeShapeBase& shape) {
      FIsModified = true;
      Fire(event, shape);
    };
  };
  FSurfaceClient.OnInsertShape = passOn(OnShapeCreate);
  FSurfaceClient.OnLayerChange = passOn(OnShapeChange);
  FSurfaceClient.OnRemoveShape = passOn(OnShapeDestroy);
  FSurfaceClient.OnRemoveLayer = [this](TZWDeSurface&, TZWDeShapeBase&) { FIsModified = true; };
  FSurfaceClient.OnGuideChange = [this](TZWDeSurface& surface) {
    auto* const editor = dynamic_cast<TZWDeCustomEditor*>(&surface);
    if (!editor || editor->InUpdate()) return;
    FUserSettings.DesignGuides.Assign(editor->Guides());
    FIsModified = true;
  };
  FSurfaceClient.OnAfterUndoRedo = [this](TZWDeSurface&) {
    const TDocumentLock lock(*this);
    LinkObjects();
    LinkParts();
  };
}

void TzelObjectsDB::SetSurface(TZWDeSurface* value) {
  if (value == GetSurface()) return;
  if (FSurfaceClient.Sender()) FSurfaceClient.Sender()->UnRegisterClient(FSurfaceClient);
  FLayers.SetSurface(value);
  if (value) {
    value->RegisterClient(FSurfaceClient);
  } else {
    FDBConnections->OnAfterScroll = nullptr;
  }
}

TzelObjectsDB* TzelObjectsDB::GetObjectsDB(const TPublisher* object) {
  IzelDocument* document = nullptr;
  if (const auto* const part = dynamic_cast<const TzelPersistent*>(object)) {
    document = part->Document();
  } else if (const auto* const shape = dynamic_cast<const TZWDeShapeBase*>(object)) {
    document = DocumentOf(*shape);
  }
  return dynamic_cast<TzelObjectsDB*>(document);
}

TDBState TzelObjectsDB::GetDBState() const {
  return FLayers.GetInUpdate() ? FDBState + DBState::odbInUpdate : FDBState;
}

void TzelObjectsDB::GiveDefaults(TZWDeLayer& layer) const {
  TzelLayerObjectsDefaultProperties& defaults = layer.ObjectsDefaultProperties();
  defaults.Brush = FUserSettings.DefaultBrush.Values();
  defaults.Pen.Color = FUserSettings.DefaultPen.Color();
  defaults.Pen.Style = FUserSettings.DefaultPen.Style();
  defaults.Pen.Width = FUserSettings.DefaultPen.Width();
  defaults.Font.Name = FUserSettings.DefaultFont.Name();
  defaults.Font.Style = FUserSettings.DefaultFont.Style();
  defaults.Font.Size = FUserSettings.DefaultFontHeight;
  defaults.ColorManagementProperties = FUserSettings.ColorManagementProperties;
}

TzelBCVerifier& TzelObjectsDB::GetBCVerifier() {
  if (!FBCVerifier) FBCVerifier = std::make_unique<TzelBCVerifier>(this);
  return *FBCVerifier;
}

void TzelObjectsDB::RemoveBCVerifier() {
  FBCVerifier.reset();
}

void TzelObjectsDB::SetFormatSettings(const TFormatSettings& value) {
  FFormatSettings = value;
  if (FDateTimeSyntaxParser) FDateTimeSyntaxParser->SetFormatSettings(value);
}

TzelDateTimeSyntaxParser& TzelObjectsDB::GetDateTimeSyntaxParser() {
  if (!FDateTimeSyntaxParser)
    FDateTimeSyntaxParser = std::make_unique<TzelDateTimeSyntaxParser>(FFormatSettings);
  return *FDateTimeSyntaxParser;
}

QString TzelObjectsDB::GetDefaultLanguage() const {
  using enum TzelLayoutCountry;
  // zellyCountryGR stands for German, not for Greek.
  static constexpr std::pair<TzelLayoutCountry, const char*> kLanguages[] = {
      {zellyCountryBE, "fr_BE"},
      {zellyCountryFR, "fr_FR"},
      {zellyCountryGR, "de_DE"},
      {zellyCountryUK, "en_GB"},
      {zellyCountryUS, "en_US"}};
  for (const auto& [country, language] : kLanguages) {
    if (country == FLayoutProperties.LayoutCountry()) return QString::fromLatin1(language);
  }
  // gettext also reads the program's language from this variable, in which the user may have set
  // it.
  const QString chosen = qEnvironmentVariable("LANGUAGE").section(u':', 0, 0);
  if (!chosen.isEmpty()) return chosen;
  return QLocale().language() == QLocale::C ? u"en_US"_s : QLocale().name();
}

void TzelObjectsDB::BeginLockAndUpdate() {
  BeginNotifyLock();
  if (GetSurface()) GetSurface()->BeginUndoLock();
  BeginUpdate();
}

void TzelObjectsDB::EndLockAndUpdate() {
  const base::ScopeGuard unlock([this] {
    EndNotifyLock();
    if (GetSurface()) GetSurface()->EndUndoLock();
  });
  EndUpdate();
}

void TzelObjectsDB::SetFileName(const QString& value) {
  if (value == FFileName) return;
  FIsModified = true;
  FFileName = value;
  FLayoutProperties.SetStandaloneName(DoFormatStandaloneName(value));
  FLayoutProperties.SetDBStorageName(value);
  UpdateVariables();
}

QString TzelObjectsDB::DoFormatStandaloneName(const QString& fileName) {
  constexpr int kLongest = 8;
  return CompactFileName(fileName, kLongest).toUpper();
}

}  // namespace orv
