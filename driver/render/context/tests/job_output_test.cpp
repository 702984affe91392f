#include "driver/render/context/job_output.h"

#include <gtest/gtest.h>

#include "driver/render/testing/test_context.h"

namespace thermdrv {
namespace {

using testing::TestContext;

TEST(JobOutput, MarksLookAlikesOnlyForAMonitorThatRemovesTheMark) {
  const struct {
    bool PrinterIsBidi;
    int32_t Protocol, LabelProgramJob;
    std::string_view Data, Written;
  } cases[] = {
      {true, 1, 0, "\x1B##A\x1B##", "\x1B##0A\x1B##0"},
      {true, 1, 0, "\x1B\x1B##", "\x1B\x1B##"},
      {false, 1, 0, "\x1B##A", "\x1B##A"},
      {true, 0, 0, "\x1B##A", "\x1B##A"},
      {true, 1, 1, "\x1B##A", "\x1B##A"},
  };
  for (const auto& c : cases) {
    TestContext context({{"BiDir"_param, c.Protocol}});
    context->PrinterIsBidi = c.PrinterIsBidi;
    context->LabelProgramJob = c.LabelProgramJob;
    EXPECT_TRUE(WriteEscapeBytes(context, c.Data));
    EXPECT_EQ(context.TakeOutput(), c.Written);
  }
}

TEST(JobOutput, SumsThePageAcrossWrites) {
  TestContext context({{"PrinterType"_param, 1020}});
  WriteEscapeBytes(context, "1234");
  WriteEscapeBytes(context, "56789");
  EXPECT_EQ(context->PageChecksum, 0xFEE8);
}

TEST(JobOutput, DropsBytesOutsideADocumentAndRemembersAFailure) {
  TestContext context;
  context->Writer.EndDocument();
  EXPECT_TRUE(WriteEscapeBytes(context, "early"));
  EXPECT_EQ(context.TakeOutput(), "");

  context->Writer.StartDocument();
  context.FailWrites();
  EXPECT_FALSE(WriteEscapeBytes(context, "lost"));
  EXPECT_TRUE(context->Writer.Failed());
}

}  // namespace
}  // namespace thermdrv
