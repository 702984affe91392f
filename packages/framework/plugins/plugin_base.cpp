#include "packages/framework/plugins/plugin_base.h"

#include "common/computer/system_folders.h"
#include "common/files/ini_file.h"
#include "common/text/translate.h"
#include "packages/framework/interfaces/services.h"
#include "packages/framework/look/icons.h"

namespace orv {

using namespace Qt::StringLiterals;

QString ClassNameOf(const QObject& object) {
  return QString::fromLatin1(object.metaObject()->className()).section(u"::"_s, -1);
}

TzelPluginBaseClass::TzelPluginBaseClass(const TPluginIdentity& identity) : FIdentity(identity) {}

TzelPluginBaseClass::~TzelPluginBaseClass() {
  if (FIniFileStorage)
    FIniFileStorage->SetFlushOnDestroy(FHostApp && FHostApp->GetSaveConfiguration());
}

QString TzelPluginBaseClass::GetPluginID() const {
  return QString::fromUtf8(FIdentity.ID);
}

QString TzelPluginBaseClass::GetPluginName() const {
  return QString::fromUtf8(FIdentity.Name);
}

QString TzelPluginBaseClass::GetPluginGUID() const {
  return QString::fromUtf8(FIdentity.GUID);
}

QString TzelPluginBaseClass::GetVersion() const {
  return QString::fromUtf8(FIdentity.Version);
}

QString TzelPluginBaseClass::GetDescription() const {
  return Tr(FIdentity.Description);
}

QString TzelPluginBaseClass::GetCaption() const {
  return *FIdentity.Caption ? Tr(FIdentity.Caption) : GetDescription();
}

QString TzelPluginBaseClass::GetHint() const {
  return Tr(FIdentity.Hint);
}

QIcon TzelPluginBaseClass::GetPluginIcon() const {
  return Icon(*FIdentity.IconName ? FIdentity.IconName : "plugins");
}

QString TzelPluginBaseClass::plgVersion() const {
  return QString::fromUtf8(FIdentity.VersionText);
}

void TzelPluginBaseClass::RegisterNotifyWindow(const QObject* owner, QObject& window) {
  FNotifyWindows.RegisterMessagesListener(owner, window);
}

void TzelPluginBaseClass::UnRegisterNotifyWindow(const QObject* owner, const QObject& window) {
  FNotifyWindows.UnRegisterMessagesListener(owner, window);
}

void TzelPluginBaseClass::PostToNotifyWindows(const THostMessage& message) const {
  FNotifyWindows.PostMessageToListeners(message);
}

void TzelPluginBaseClass::RegisterHostMessageListener(QObject& window) const {
  if (auto* const messages = Service<IZelMessagesServices>())
    messages->RegisterForHostAppMessages(this, window);
}

QString TzelPluginBaseClass::GetPluginUserIniFileName() const {
  return TzelSystemFolders().GetPluginUserIniFilePath() + GetPluginName() + u".ini"_s;
}

QString TzelPluginBaseClass::GetPluginCommonIniFileName() const {
  return TzelSystemFolders().GetPluginCommonIniFilePath() + GetPluginName() + u".ini"_s;
}

TzelIniFile& TzelPluginBaseClass::IniFileStorage() {
  if (!FIniFileStorage) FIniFileStorage = std::make_unique<TzelIniFile>(GetPluginUserIniFileName());
  return *FIniFileStorage;
}

}  // namespace orv
