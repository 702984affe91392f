#include "driver/ui/frame/raw_document.h"

#include "platform/spooler.h"

namespace thermui {

bool SendRawDocument(const PageData& data, const std::u16string& documentName,
                     std::string_view bytes) {
  const platform::DOC_INFO_1 document{documentName.c_str(), nullptr, u"RAW"};
  if (platform::StartDocPrinterW(data.Printer, 1, &document) == 0) return false;
  uint32_t written = 0;
  if (platform::WritePrinter(data.Printer, bytes.data(), static_cast<uint32_t>(bytes.size()),
                             &written))
    return platform::EndDocPrinter(data.Printer);
  const uint32_t error = platform::GetLastError();
  platform::AbortPrinter(data.Printer);
  return platform::Fail(error);
}

}  // namespace thermui
