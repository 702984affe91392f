#include "common/printers/printers_proxy.h"

#include <gmock/gmock.h>

#include "base/testing/temporary_root.h"
#include "common/testing/print_qt.h"
#include "platform/spooler.h"

namespace orv {
namespace {

using testing::Contains;
using testing::Not;

TEST(PrintersProxy, FreezesTheListForASnapshot) {
  const base::testing::TemporaryRoot root;
  const auto add = [](const char16_t* name) {
    return platform::AddPrinterW(
        {.pPrinterName = name, .pPortName = u"LPT1:", .pDriverName = u"D"});
  };
  ASSERT_TRUE(platform::AddPrinterDriverW({.pName = u"D"}));
  ASSERT_TRUE(add(u"Label printer"));
  TPrintersProxy::BeginSnapshot();
  ASSERT_TRUE(add(u"Another"));
  TPrintersProxy::BeginSnapshot();
  EXPECT_THAT(TPrintersProxy::GetPrinters().Strings(), Contains("Label printer"));
  EXPECT_THAT(TPrintersProxy::GetPrinters().Strings(), Not(Contains("Another")));
  TPrintersProxy::EndSnapShot();
  EXPECT_EQ(TPrintersProxy::GetPrinters().IndexOf("Another"), 0);
  platform::StopSpooler();
}

}  // namespace
}  // namespace orv
