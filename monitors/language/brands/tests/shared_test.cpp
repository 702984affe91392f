// Tests the functions that the handlers of several brands share.
#include <gtest/gtest.h>

#include "monitors/language/brands/exception.h"
#include "monitors/language/brands/reply_transaction.h"
#include "monitors/language/brands/rfid_values.h"
#include "monitors/language/tests/scripted_port.h"

namespace vlm::testing {
namespace {

using Result = ReplyTransaction::Result;

TEST(ReplyTransaction, SendsAndReceivesInSteps) {
  ScriptedPort port;
  TLog log;
  ReplyTransaction transaction(port, log);
  port.Writes = {{2}, {0}};
  transaction.SetRequest("ask");
  EXPECT_THROW(transaction.SetRequest("again"), CException);
  transaction.SetExpectedFrame("<", ">", 4);
  EXPECT_EQ(transaction.Step(), Result::Working);
  EXPECT_EQ(port.Received, "ask");
  port.Reply = "> <a";
  EXPECT_EQ(transaction.Step(), Result::Working);
  port.Reply = "b>";
  EXPECT_EQ(transaction.Step(), Result::Complete);
  EXPECT_EQ(transaction.GetReply(), "> <ab>");
  EXPECT_THROW(transaction.Step(), CException);

  // The two errors: the printer does not answer, or the request cannot be sent.
  transaction.SetExpectedEnd("OK");
  Result result = Result::Working;
  const uint32_t start = port.Time;
  while (result == Result::Working) result = transaction.StepReceiveOnly();
  EXPECT_EQ(result, Result::ReceiveFailed);
  EXPECT_EQ(platform::GetLastError(), platform::ERROR_TIMEOUT);
  EXPECT_EQ(port.Time - start, 20000u);
  port.Writes = {{0, platform::ERROR_GEN_FAILURE}};
  transaction.SetRequest("ask");
  EXPECT_EQ(transaction.Step(), Result::SendFailed);
}

TEST(RfidValues, TakeTheFormsThatReadersExpect) {
  EXPECT_EQ(HexTextToBytes("4d61F"), "Ma");

  const int16_t table[] = {64, 256, 512};
  EXPECT_EQ(MaskedTableValue(5, 0b1011, table), 256);
  EXPECT_EQ(MaskedTableValue(1, 0b1011, table), 64);
  EXPECT_EQ(MaskedTableValue(1, 0b1010, table), 128);  // no bit of the mask fits this value
  EXPECT_EQ(MaskedTableValue(INT32_MAX, -1, table), 128);
  EXPECT_EQ(MaskedTableValue(0, 1, table), 128);
}

}  // namespace
}  // namespace vlm::testing
