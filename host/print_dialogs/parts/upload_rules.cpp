#include "host/print_dialogs/parts/upload_rules.h"

#include "model/devices/printer/direct_printer.h"

namespace orv {
namespace {

using enum TzelDeviceElectronic;
using enum TzelDeviceMemory;

bool ReportsCard(const TzelDirectPrinterDevice& printer) {
  return printer.GetDeviceStatus()->MemoryCardType() != zelmNoCard;
}

}  // namespace

bool OffersTarget(const TzelDirectPrinterDevice& printer, TUploadTarget target,
                  bool documentHasDatabase) {
  const TzelDeviceElectronic board = printer.GetCPUType();
  if (target == TUploadTarget::Printer)
    return board < zeleBoard1 || board > zeleBoard7 || ReportsCard(printer);
  if (target == TUploadTarget::Database)
    return documentHasDatabase && (board < zeleBoard3 || board > zeleBoard7);
  return true;
}

std::vector<TzelDeviceMemory> MemoriesOf(const TzelDirectPrinterDevice& printer) {
  const bool mayHaveCard = ReportsCard(printer) || !printer.Bidir();
  std::vector<TzelDeviceMemory> memories;
  for (const auto memory : {zelmDefault, zelmCF, zelmUSB, zelmIFFS, zelmExtCF, zelmPCMCIA, zelmSD})
    if ((mayHaveCard || memory == zelmIFFS) && printer.IsMemoryAvailable(memory))
      memories.push_back(memory);
  return memories;
}

bool TakesLongNames(const TzelDirectPrinterDevice* printer) {
  return printer && printer->GetCPUType() > zeleBoard7;
}

QChar TypedNameCharacter(QChar typed, bool isLongName) {
  if (isLongName) return QStringView(u"\"*/:<>?\\|").contains(typed) ? QChar() : typed;
  const bool passes = (typed.unicode() < 128 && typed.isLetterOrNumber()) ||
                      QStringView(u"!#$%&()-_{}~").contains(typed);
  return passes ? typed.toUpper() : QChar();
}

bool HoldsFolder(const QString& name) {
  return name.contains(u'/') || name.contains(u'\\') || name == u"..";
}

}  // namespace orv
