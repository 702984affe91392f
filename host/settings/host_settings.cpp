#include "host/settings/host_settings.h"

#include "common/computer/computer_cache.h"
#include "common/computer/identification.h"
#include "common/computer/system_folders.h"
#include "common/font_manager.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

const QString kDesktop = u"zelDesktop"_s;

}  // namespace

THostSettings::THostSettings() : FIni(TzelSystemFolders().GetZelUserIniFilePath() + u"zel.ini"_s) {
  const auto time = [this](const QString& key, int defaultValue) {
    return std::chrono::milliseconds(FIni.ReadInteger(kDesktop, key, defaultValue));
  };
  Language = FIni.ReadString(kDesktop, u"AppLanguage"_s);
  if (Language.size() == 2) Language.clear();
  LastSaveDir = FIni.ReadString(kDesktop, u"LastSaveDir"_s);
  MenuState = FIni.ReadBool(kDesktop, u"MenuState"_s, true);
  ShowShapeHint = FIni.ReadBool(kDesktop, u"ShowShapeHint"_s, true);
  ExpertMode = FIni.ReadBool(kDesktop, u"ExpertMode"_s, false);
  BakFile = FIni.ReadBool(kDesktop, u"BakFile"_s, true);
  ShowNoPrinterWarning = FIni.ReadBool(kDesktop, u"ShowNoPrinterWarning"_s, true);
  HintPause = time(u"HintPause"_s, 400);
  HintHidePause = time(u"HintHidePause"_s, 20000);
  JobAbortTimeout = time(u"JobAbortTimeout"_s, 10000);
}

bool THostSettings::LabelCreatorWizard() const {
  return FIni.ReadBool(kDesktop, u"LabelCreatorWizard"_s, true);
}

void THostSettings::SetLabelCreatorWizard(bool value) {
  FIni.WriteBool(kDesktop, u"LabelCreatorWizard"_s, value);
  Save();
}

void THostSettings::Save() {
  if (!SaveConfiguration) return;
  FIni.WriteBool(kDesktop, u"MenuState"_s, MenuState);
  FIni.WriteBool(kDesktop, u"ShowShapeHint"_s, ShowShapeHint);
  FIni.WriteBool(kDesktop, u"ExpertMode"_s, ExpertMode);
  FIni.WriteBool(kDesktop, u"BakFile"_s, BakFile);
  if (!ShowNoPrinterWarning) FIni.WriteBool(kDesktop, u"ShowNoPrinterWarning"_s, false);
  if (!LastSaveDir.isEmpty()) FIni.WriteString(kDesktop, u"LastSaveDir"_s, LastSaveDir);
  if (!Language.isEmpty()) FIni.WriteString(kDesktop, u"AppLanguage"_s, Language);
  FIni.UpdateFile();
}

void LoadCommonSettings() {
  const TzelSystemFolders folders;
  const TzelIniFile ini(folders.GetZelCommonIniFilePath() + u"zel.ini"_s);
  zelFontManager->SetShowVerticalFonts(ini.ReadBool(u"General"_s, u"ShowVerticalFonts"_s, true));
  if (ini.ReadBool(u"General"_s, u"AllowFontSubstitution"_s, false))
    zelFontManager->SetFontSubstitutions(ini.ReadSectionValues(u"FontSubstitution"_s));

  const TzelIdentification computer;
  TzelUtils::ComputerCacheInfos = {computer.LocalComputerName(), computer.LocalUserName(),
                                   folders.GetZelDictionaryPath()};
}

}  // namespace orv
