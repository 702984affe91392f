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
  const auto add = [](const char16_t* name, const char16_t* driver = u"Renders") {
    return platform::AddPrinterW(
        {.pPrinterName = name, .pPortName = u"LPT1:", .pDriverName = driver});
  };
  ASSERT_TRUE(platform::AddPrinterDriverW({.pName = u"Renders", .pDriverPath = u"library"}));
  ASSERT_TRUE(platform::AddPrinterDriverW({.pName = u"Raw"}));
  ASSERT_TRUE(add(u"Label printer"));
  ASSERT_TRUE(add(u"For raw jobs only", u"Raw"));
  TPrintersProxy::BeginSnapshot();
  ASSERT_TRUE(add(u"Another"));
  TPrintersProxy::BeginSnapshot();
  EXPECT_THAT(TPrintersProxy::GetPrinters().Strings(), Contains("Label printer"));
  EXPECT_THAT(TPrintersProxy::GetPrinters().Strings(), Not(Contains("For raw jobs only")));
  EXPECT_THAT(TPrintersProxy::GetPrinters().Strings(), Not(Contains("Another")));
  TPrintersProxy::EndSnapShot();
  EXPECT_EQ(TPrintersProxy::GetPrinters().IndexOf("Another"), 0);
  platform::StopSpooler();
}

}  // namespace
}  // namespace orv
