#include "driver/ui/tool_libraries/tool_entries.h"

#include "driver/modeldb/database/model_section.h"
#include "driver/modeldb/storage/printer_data.h"
#include "driver/modeldb/storage/printer_data_change.h"
#include "driver/modeldb/text/numbers.h"

namespace thermui {
namespace {

constexpr int kMostTools = 50;
constexpr size_t kLongestText = 79;

std::string ToolKey(int index) {
  return AppendNumber("PrinterDriverData\\ToolInfo\\Tool", index);
}

}  // namespace

uint32_t CopyToolInfo(const PrinterModel& model) {
  const ModelSection tools(ResolveModelSource(model.DataFilePath), "ToolInfo");
  PrinterDataChange change;
  for (int index = 0; index < kMostTools; ++index) {
    change.DeleteKey(ToolKey(index));
    const std::string library = tools.Text(AppendNumber("Tool", index), kLongestText);
    const std::string parameter = tools.Text(AppendNumber("Param", index), kLongestText);
    if (library.empty()) continue;
    change.SetText(ToolKey(index), "Data", library);
    if (!parameter.empty()) change.SetText(ToolKey(index), "Param", parameter);
  }
  return change.Store(model.Printer);
}

std::vector<ToolEntry> ReadToolEntries(platform::Handle printer) {
  std::vector<ToolEntry> entries;
  for (int index = 0; index < kMostTools; ++index) {
    const std::optional<std::string> library = ReadPrinterText(printer, ToolKey(index), "Data");
    if (!library) break;
    entries.push_back({*library, ReadPrinterText(printer, ToolKey(index), "Param").value_or("")});
  }
  return entries;
}

}  // namespace thermui
