// Fixture with a port record over a scripted port, and a printer of a real model in a temporary
// spooler.
#pragma once

#include <gtest/gtest.h>

#include "base/testing/temporary_root.h"
#include "monitors/language/port_record.h"
#include "monitors/language/tests/scripted_port.h"
#include "monitors/language/two_way_requests.h"
#include "monitors/tests/label_printer.h"
#include "platform/spooler.h"

namespace vlm::testing {

class InstalledPort : public ::testing::Test {
 protected:
  explicit InstalledPort(const char16_t* portName = u"LAN1")
      : FPrinter(new ScriptedPort), FPort(std::unique_ptr<CSystem>(FPrinter), portName, u"Labels") {
    EXPECT_TRUE(platform::AddPrinterDriverW({.pName = u"Thermal"}));
    monitors::testing::AddLabelPrinter(u"Labels", u"LPT1:", u"Thermal");
  }
  ~InstalledPort() override { platform::StopSpooler(); }

  TPortHandlerClass& StartJob(TwoWayProtocolCode code = kCodeOrv) {
    auto* const handler = FPort.FindOrCreateHandler(code, MonitorPortRecord::Purpose::Job);
    const platform::DOC_INFO_1 document{u"Document", nullptr, u"RAW"};
    EXPECT_TRUE(handler->StartDocument(u"Labels", 1, 1, &document));
    return *handler;
  }

  // Returns the reply to a request, or "error" with its number.
  std::string Ask(std::u16string_view name, size_t size = 2000) {
    std::string reply(size, '\0');
    size_t returned = 0;
    platform::SetLastError(0);
    if (!AnswerRequest(FPort, name, reply, returned))
      return "error " + std::to_string(platform::GetLastError());
    reply.resize(returned);
    return reply;
  }

  const base::testing::TemporaryRoot FRoot;
  ScriptedPort* const FPrinter;
  MonitorPortRecord FPort;
};

}  // namespace vlm::testing
