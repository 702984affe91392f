#include "plugins/tools/job_variables/job_facts.h"

#include <unicode/locid.h>

#include <QLocale>

#include "common/computer/computer_cache.h"
#include "model/devices/list/devices.h"
#include "model/devices/printer/cgi_configuration.h"
#include "model/devices/printer/direct_printer.h"
#include "packages/framework/interfaces/device_services.h"
#include "packages/framework/interfaces/host_interface.h"
#include "packages/framework/interfaces/services.h"
#include "packages/framework/printing/print_qty.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;
using enum TzelDeviceElectronic;

QString UsersNumber(double value) {
  return QString::number(value, 'g', 15).replace(u'.', QLocale::system().decimalPoint());
}

icu::Locale LocaleOf(int lcId) {
  constexpr int kUsersOwn = 1024;
  if (lcId == kUsersOwn) return icu::Locale::getDefault();
  char name[ULOC_FULLNAME_CAPACITY] = {};
  UErrorCode error = U_ZERO_ERROR;
  uloc_getLocaleForLCID(lcId, name, sizeof name - 1, &error);
  return icu::Locale(name);
}

QString CountryName(const icu::Locale& locale, const icu::Locale& language) {
  icu::UnicodeString name;
  locale.getDisplayCountry(language, name);
  return QString::fromUtf16(name.getBuffer(), name.length());
}

}  // namespace

TzelCustomDevice* TJobFacts::Device() const {
  return Document ? Document->ObjectsDB().Devices().GetCurrentDevice() : nullptr;
}

TzelDirectPrinterDevice* TJobFacts::Printer() const {
  return dynamic_cast<TzelDirectPrinterDevice*>(Device());
}

TzelDirectPrinterDevice* TJobFacts::ConfiguredPrinter() const {
  auto* const devices = Service<IZelBaseCommKernelServices>();
  if (!Printer() || !devices) return Printer();
  auto* const configured =
      dynamic_cast<TzelDirectPrinterDevice*>(devices->GetDeviceByName(DeviceName()));
  return configured ? configured : Printer();
}

QString TJobFacts::WebParameter(const QString& onOlderBoards, const QString& onBoard9) const try {
  if (!Printer()) return u"0"_s;
  const TzelDeviceElectronic board = Printer()->GetCPUType();
  if (board != zeleBoard0 && board != zeleBoard8 && board != zeleBoard9) return u"0"_s;
  return ConfiguredPrinter()->GetDeviceStatus()->GetCGIConfig()->GetValueForParam(
      board == zeleBoard9 ? onBoard9 : onOlderBoards);
} catch (const Ezel&) {
  return u"0"_s;
}

QString TJobFacts::DeviceHeadTemp() const {
  return WebParameter(u"HEATLEVEL"_s, u"ID_HEAT_LEVEL"_s);
}

QString TJobFacts::DeviceOffset(QChar axis) const {
  const QString value = WebParameter(u"PRINTHEADPOS_"_s + axis, u"ID_PRINT_POSITION_"_s + axis);
  const bool isInTenths = Printer() && Printer()->GetCPUType() == zeleBoard0;
  return isInTenths ? UsersNumber(QLocale::system().toDouble(value) / 10) : value;
}

QString TJobFacts::DriverHeadTemp() const {
  return QString::number(Printer() ? Printer()->Temperature() : 0);
}

QString TJobFacts::PrintSpeed() const {
  return QString::number(Printer() ? Printer()->PrintSpeed() : 0);
}

QString TJobFacts::DriverOffsetX() const {
  return UsersNumber(Printer() ? Printer()->OffsetX() : 0);
}

QString TJobFacts::DriverOffsetY() const {
  return UsersNumber(Printer() ? Printer()->OffsetY() : 0);
}

QString TJobFacts::OptionName() const {
  const TzelCustomDeviceOption* const first =
      Printer() ? Printer()->Options().GetOption(0) : nullptr;
  return first ? first->OptionName() : QString();
}

QString TJobFacts::DeviceName() const {
  return Device() ? Device()->DeviceName() : QString();
}

QString TJobFacts::DeviceDescription() const {
  return Device() ? Device()->GetDeviceDesc() : QString();
}

QString TJobFacts::DeviceModel() const {
  return Device() ? Device()->GetDeviceModel() : QString();
}

QString TJobFacts::DeviceFirmware() const {
  if (!Printer()) return {};
  return QString::number(ConfiguredPrinter()->GetDeviceStatus()->FirmVersion(), 'f', 2);
}

QString TJobFacts::UserName() const {
  return Document ? TzelUtils::ComputerCacheInfos.LocalUserName : QString();
}

QString TJobFacts::ComputerName() const {
  return Document ? TzelUtils::ComputerCacheInfos.LocalComputerName : QString();
}

QString TJobFacts::LabelPathFilename() const {
  return Document ? Document->ObjectsDB().FileName() : QString();
}

QString TJobFacts::LabelFilename() const {
  return LabelPathFilename().section(u'/', -1);
}

QString TJobFacts::LabelPath() const {
  return LabelPathFilename().chopped(LabelFilename().size());
}

QString TJobFacts::PrintQuantity() const {
  return QString::number(Host->GetLatestPrintQty().Quantity);
}

QString TJobFacts::PrintCopies() const {
  return QString::number(Host->GetLatestPrintQty().Copies);
}

QString TJobFacts::LocalizedCountry() const {
  return CountryName(LocaleOf(LcId), LocaleOf(LcId));
}

QString TJobFacts::LocalizedAbbrevCountry() const {
  return QString::fromLatin1(LocaleOf(LcId).getISO3Country());
}

QString TJobFacts::EnglishCountry() const {
  return CountryName(LocaleOf(LcId), icu::Locale::getEnglish());
}

}  // namespace orv
