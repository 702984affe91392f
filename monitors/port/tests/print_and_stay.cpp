// Prints jobs like an application, and runs until it is killed:
//   print_and_stay PRINTER JOBS SIZE [unfinished]
#include <unistd.h>

#include <cstdlib>
#include <string>

#include "base/text.h"
#include "platform/testing/print.h"

int main(int count, char** arguments) {
  if (count < 4) return 2;
  const std::u16string printer = base::ToUtf16(arguments[1]);
  const size_t size = std::strtoul(arguments[3], nullptr, 10);
  for (int job = 0; job < std::atoi(arguments[2]); ++job)
    if (platform::testing::Print(printer, platform::testing::SomeData(size, job)) == 0) return 1;
  if (count > 4) {
    platform::Handle handle = nullptr;
    const platform::DOC_INFO_1 info{u"Unfinished", nullptr, nullptr};
    uint32_t written = 0;
    platform::OpenPrinterW(printer.c_str(), &handle);
    platform::StartDocPrinterW(handle, 1, &info);
    platform::WritePrinter(handle, "half", 4, &written);
  }
  if (write(STDOUT_FILENO, "!", 1) != 1) return 1;
  for (;;) pause();
}
