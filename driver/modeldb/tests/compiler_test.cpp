#include <gtest/gtest.h>

#include "driver/modeldb/compiler/source_text.h"
#include "driver/modeldb/compiler/template_check.h"

namespace thermdrv::compiler {
namespace {

TEST(ModelCompiler, FindsFaultsInCommands) {
  for (const char* right : {"", "A {Quant(0)}\\r\\n", "{if (Cutter>0)}C{else}{Data}{endif}",
                            "{-7/2+x}", "{Cutter?\"a}b\":\"\\\"\"+1}", "{\"ab\"*3 # 5}",
                            "{UX(x+(y?1:2),0)}\\x1F\\033", "{if(x)}{elseif(0x1F&y)}{endif}"})
    EXPECT_NO_THROW(CheckTemplate(right)) << right;
  for (const char* wrong :
       {"{}",          "{Cutters}",   "{UX(x)}", "{UX(x,\"0\")}", "{LEN(5)}", "{if(Data)}{endif}",
        "{if(1)}",     "{endif}",     "{x",      "{\"a}",         "{(x}",     "{\"a\"-1}",
        "{x?1}",       "{x?1:\"a\"}", "\\x4G",   "\\18",          "a\\",      "{08}",
        "{elseif(1)}", "{\"\\xG\"}"})
    EXPECT_THROW(CheckTemplate(wrong), SourceError) << wrong;
}

TEST(ModelCompiler, FillsInFields) {
  const TableRow row = {{"dpi", "300"}, {"cutter", "1"}};
  EXPECT_EQ(FillIn("$dpi,$cutter[none|a,b]$dpi", row), "300,a,b300");
  for (const char* wrong : {"$speed", "$dpi[a|b]", "$cutter[a|b"})
    EXPECT_THROW(FillIn(wrong, row), SourceError) << wrong;
}

}  // namespace
}  // namespace thermdrv::compiler
