#include "plugins/tools/job_variables/variables_plugin.h"

#include <span>

#include "common/files/ini_file.h"
#include "common/text/translate.h"
#include "model/document/variables/variable.h"
#include "packages/framework/interfaces/model_services.h"
#include "packages/framework/interfaces/services.h"
#include "plugins/tools/job_variables/job_facts.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

// This is global, because a variable item only knows its kind, and has no reference to the job.
TJobFacts facts;

struct TKind : TzelVariableItemClass {
  TKind(const char* className, const char* name, const char* displayName, const char* description,
        QString (TJobFacts::*fact)() const);

  const char *VariableName, *DisplayName, *Description;
  QString (TJobFacts::*Fact)() const;
};

class TJobVariable : public TzelVariableItem {
 public:
  using TzelVariableItem::TzelVariableItem;

  QString GetResult() const override {
    return facts.Host ? (facts.*static_cast<const TKind&>(Class()).Fact)() : QString();
  }
};

TKind::TKind(const char* className, const char* name, const char* displayName,
             const char* description, QString (TJobFacts::*fact)() const)
    : TzelVariableItemClass{className, MakeVariableItem<TJobVariable>},
      VariableName(name),
      DisplayName(displayName),
      Description(description),
      Fact(fact) {}

// The number of printer variables at the beginning of kKinds. They are only offered if the settings
// allow it.
constexpr size_t kPrinterVariables = 8;

// Documents contain the first name, so spelling mistakes in it must not be corrected.
const TKind kKinds[] = {
    {"TzelDeviceHeadTemp", "DeviceHeadTemp", N_("Device head temperature"),
     N_("@DeviceHeadTempDescription"), &TJobFacts::DeviceHeadTemp},
    {"TzelDriverHeadTemp", "DriverHeadTemp", N_("Driver head temperature"),
     N_("@DriverHeadTempDescription"), &TJobFacts::DriverHeadTemp},
    {"TzelDriverPrintSpeed", "PrintSpeed", N_("Driver print speed"),
     N_("@DriverPrintSpeedDescription"), &TJobFacts::PrintSpeed},
    {"TzelDeviceOffsetX", "DeviceOffsetX", N_("Device offset X"), N_("@DeviceOffsetXDescription"),
     &TJobFacts::DeviceOffsetX},
    {"TzelDeviceOffsetY", "DeviceOffsetY", N_("Device offset Y"), N_("@DeviceOffsetYDescription"),
     &TJobFacts::DeviceOffsetY},
    {"TzelDriverOffsetX", "DriverOffsetX", N_("Driver offset X"), N_("@DriverOffsetXDescription"),
     &TJobFacts::DriverOffsetX},
    {"TzelDriverOffsetY", "DriverOffsetY", N_("Driver offset Y"), N_("@DriverOffsetYDescription"),
     &TJobFacts::DriverOffsetY},
    {"TzelDriverDeviceOption", "OptionName", N_("Option Name"),
     N_("@VariableOptionNameDescription"), &TJobFacts::OptionName},
    {"TzelDriverDeviceName", "DeviceName", N_("Driver device name"),
     N_("@DriverDeviceNameDescription"), &TJobFacts::DeviceName},
    {"TzelDriverDeviceDescription", "DeviceDescription", N_("Driver device description"),
     N_("@DriverDeviceDescriptionDescription"), &TJobFacts::DeviceDescription},
    {"TzelDriverDeviceModel", "DeviceModel", N_("Driver device model"),
     N_("@DriverDeviceModelDescription"), &TJobFacts::DeviceModel},
    {"TzelDriverDeviceFirmware", "DeviceFirmware", N_("Device firmware"),
     N_("@DeviceFirmwareDescription"), &TJobFacts::DeviceFirmware},
    {"TzelWindowsUserName", "UserName", N_("Username"), N_("@UsernameVariableDescription"),
     &TJobFacts::UserName},
    {"TzelComputerName", "ComputerName", N_("Computer name"),
     N_("@ComputernameVariableDescription"), &TJobFacts::ComputerName},
    {"TzelLabePathFileName", "LabelPathFilename", N_("Label complete filename"),
     N_("@LabelPathFilenameVariableDescription"), &TJobFacts::LabelPathFilename},
    {"TzelLabelFileName", "LabelFilename", N_("Label filename"),
     N_("@LabelFilenameVariableDescription"), &TJobFacts::LabelFilename},
    {"TzelLabelPath", "LabelPath", N_("Label path"), N_("@LabelPathVariableDescription"),
     &TJobFacts::LabelPath},
    {"TzelPrintQuantity", "PrintQuantity", N_("Print quantity"),
     N_("@VariablePrintQuantityDescription"), &TJobFacts::PrintQuantity},
    {"TzelPrintCopies", "PrintCopies", N_("Print copies"), N_("@VariablePrintCopiesDescription"),
     &TJobFacts::PrintCopies},
    {"TzelLocalizedCountry", "LocalizedCountry", N_("Country (Localized)"),
     N_("@LocalizedCountryDescription"), &TJobFacts::LocalizedCountry},
    {"TzelLocalizedAbbrevCountry", "LocalizedAbbrevCountry", N_("Abbreviated country (Localized)"),
     N_("@LocalizedAbbrevCountryDescription"), &TJobFacts::LocalizedAbbrevCountry},
    {"TzelEnglishCountry", "EnglishCountry", N_("Country (in english)"),
     N_("@EnglishCountryDescription"), &TJobFacts::EnglishCountry},
};

}  // namespace

TzelVariables::TzelVariables()
    : TzelSVCPluginBaseClass({.ID = "orv.zelwerk.zelVariables",
                              .Name = "zelVariables",
                              .GUID = "{88FA73CE-7BD1-49A8-8183-D91809940E3B}",
                              .Description = N_("Add variables to the datasource tree")}) {}

TzelVariables::~TzelVariables() {
  facts = {};
}

void TzelVariables::UnRegisterServices() {
  Service<IZelVariableServices>()->UnregisterAllVariables(*this);
}

void TzelVariables::Init(IZelHostAppInterface& hostApp) {
  TzelSVCPluginBaseClass::Init(hostApp);
  auto* const variables = Service<IZelVariableServices>();
  if (!variables) return;
  const TzelIniFile settings(GetPluginCommonIniFileName());
  facts.Host = &hostApp;
  facts.LcId = settings.ReadInteger(u"General"_s, u"LocaleID"_s, facts.LcId);
  const bool all = settings.ReadBool(u"General"_s, u"AllowPrinterAndDriverVariables"_s, false);
  for (const TKind& kind : std::span(kKinds).subspan(all ? 0 : kPrinterVariables))
    variables->RegisterVariable(*this,
                                {.PluginDescription = QString::fromLatin1(N_("Printjob variables")),
                                 .Name = QString::fromLatin1(kind.VariableName),
                                 .DisplayName = QString::fromLatin1(kind.DisplayName),
                                 .Description = QString::fromLatin1(kind.Description),
                                 .VariableItemClass = &kind,
                                 .WidgetVariableClass = &TzelVariable::kClass});
  variables->VariablesSort();
}

void TzelVariables::OnActiveDocumentChange(TzelDocument* document) {
  facts.Document = document;
}

}  // namespace orv
