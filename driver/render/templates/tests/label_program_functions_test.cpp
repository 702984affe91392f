#include "base/fixed_text.h"
#include "driver/render/templates/tests/expansion.h"
#include "driver/render/testing/rfid_records.h"

namespace thermdrv::testing {
namespace {

using namespace std::string_literals;

// Starts a job that stores a form, at an element that shows the second of two variables.
void StoreForm(TestContext& context) {
  context.UseLabelProgram(kExportToForm);
  context.AddVariable({.Size = 4,
                       .Kind = kCounterVariable,
                       .Number = 3,
                       .PrinterName = "C",
                       .Value = "7",
                       .PrintOptions = {1, 0},
                       .CountStep = 2,
                       .CountNum = 1});
  Variable& shown = context.AddVariable({.Size = 8,
                                         .Kind = kClockVariable,
                                         .Justification = 1,
                                         .PadChar = '0',
                                         .Number = 5,
                                         .PrinterName = "N",
                                         .Value = "DD",
                                         .Prompt = "K_Day?",
                                         .Prefix = "<",
                                         .Suffix = ">",
                                         .AltPrinterName = "Alt",
                                         .Flags = 9,
                                         .DateTimeOffset1 = 1,
                                         .DateTimeOffset2 = 2,
                                         .DateTimeOffset3 = 3,
                                         .Format = 6,
                                         .Minimum = 1,
                                         .Maximum = 31,
                                         .EplJustification = 4});
  shown.Values[kMaximumValue] = "ZZ";
  shown.Values[kConcatValue] = "x\033\033#003003";
  context->ElementFont = 5;
  context->SetPageData("\033\033#003005");
  context->Model->DatePictures = {"DD|YY"};
  context.Set({{"Flag"_param, 0}, {"ID"_param, 0}});
}

TEST(LabelProgramFunctions, ReadVariables) {
  ExpectExpansions(
      {
          {"{VarID()} {VarCount()} {VarIndex(3)} {VarIdParam(4)} {VarEPLNdx(1)}", "1 2 0 -1 1"},
          {"{VarID()}", "1", {{"AdvancedDlg"_param, 203}}},
          {"{VarName(0)} {VarData(1)} {VarPrompt(1)} {VarDefault(1)} {VarPrefix(1)}{VarSuffix(1)}",
           "C Alt K_Day? DD <>"},
          {"{VarLen(1)} {VarType(1)} {VarFlags(1)} {VarFormat(1)} {VarMin(1)+1} {VarMax(1)+1}",
           "8 317 9 6 2 ZZ1"},
          {"{VarJust(0)}{VarPadChar(0)} {VarJust(1)}{VarPadChar(1)} {VarEPLJust(1)}", "N R0 4"},
          {"{VarLen(2)}{VarName(-1)}", "-1"},
          {"{VarLenSato(1)}", "10", {{"ID"_param, 6}}},
          {"{VarPrompt(1)}", "", {{"PrinterType"_param, 510}}},
          {"{VarConcat(1)} {VarPrefix(0)}", "\"x\"C0 <", {{"AdvancedDlg"_param, 203}}},
          {R"({ZebraFN("")} {ZebraFN("^FN99")} {ZebraRfFN(4)})", "^FN12 ^FN99 ^FN10"},
          {R"({DateTimeFormat(1)}{DateTimeFormat(0)} {DateTimeOffsetZPL(1)} {GetDateTimeMask("DD")})",
           "YY 2,1,3 YY"},
          // The value is unknown yet. The label program encodes it when it fills in the form.
          {R"({HEXSTR(Data)} {Unicode("a")})", "\033\033#006005HEX \033\033#007005UNI2"},
          {"{RealDataLen(2)} {BinLen(2)}", "\033\033#009005FLN002 \033\033#010005FLB1002"},
          {R"({HEX_KANJI(Data+"A"+Data)})", "\033\033#00300541\033\033#003005"},
      },
      StoreForm);
}

TEST(LabelProgramFunctions, VariablesAreThereOnlyWhereThePrinterFillsThem) {
  TestContext context;
  StoreForm(context);
  context->ElementFont = -1;
  EXPECT_EQ(Expanded(context, "{VarLen(0)} {RealDataLen(2)}{BinLen(2)}"), "-1 09\0\x09"s);
  EXPECT_EQ(Expanded(context, "{VarLen(0)}", "Variable"_slot), "4");
  context->SetPageData(" 3 ");
  EXPECT_EQ(Expanded(context, "{VarID()}", "RFIDBlock"_slot), "0");
  context.Set({{"ID"_param, 5}, {"EscapingType"_param, 2}});
  EXPECT_EQ(Expanded(context, "{VarDefault(VarID())}", "RecallVariable"_slot),
            "\033\033#009005ESC002");
  context.UseLabelProgram(kExportGeneral);
  EXPECT_EQ(Expanded(context, "{VarID()} {VarLen(0)}", "RecallVariable"_slot), "-1 -1");
}

TEST(LabelProgramFunctions, TellTheKindOfExport) {
  const char* text =
      "{Exporting()}{ExportingGeneral()}{ExportingToForm()}{ExportingToSAP()} "
      "{FormName()} {ExportVariant()} {VariantName(1)}";
  TestContext context;
  base::SetText(context->Model->Exports.Names[1], "Flash");
  EXPECT_EQ(Expanded(context, text), "0000  0 NotExporting");
  context.UseLabelProgram(kExportToForm);
  EXPECT_EQ(Expanded(context, text), "1010 TEST 0 Flash");
  EXPECT_EQ(Expanded(context, "{VariantName(8)}"), "error 7");
  context.UseLabelProgram(kExportToNamedForm);
  base::SetText(context->JobInfo.NamedFormName, "NAMED");
  EXPECT_EQ(Expanded(context, text + " {ZebraRfFN(7)}"s), "4010 NAMED 0 Flash \033\033#003007");
  context.UseLabelProgram(kExportToSap);
  context->CurrentRecallModes = 1;
  context->RecallInfo = {.Variant = 2, .FormName = "STORED"};
  EXPECT_EQ(Expanded(context, text), "2001 STORED 2 Flash");
  EXPECT_EQ(Expanded(context, R"({HexEsc("a\r\xE4\e\e#1\n")}|{HexEsc("a\e\e")})"),
            "a~HEXON0DE4~HEXOFF\033\033#1~HEXON0A~HEXOFF|");
}

TEST(LabelProgramFunctions, HooksStandForCopiesAndCuts) {
  TestContext context({{"BiDir"_param, 1}});
  context.UseLabelProgram(kExportGeneral);
  base::SetText(context->JobInfo.QuantityHook, "###001Q");
  base::SetText(context->JobInfo.CutterHook, "###001C");
  EXPECT_EQ(
      Expanded(
          context,
          R"({Quant(4)} {CutterHook(2,"any")} {CutNow("a",1,2,3)} {CopyCountHook(2,3)}{BiDirEsc(1)})"),
      "###007QLEN004 ###007CLEN002 ###007CLEN001 03");
}

TEST(LabelProgramFunctions, DominoFieldsComeFromTheVariable) {
  TestContext context;
  StoreForm(context);
  context->ElementKind = kDateField;
  context->DateTimeOffset2 = 4;
  EXPECT_EQ(Expanded(context, "{DominoData()} {MID(DominoMsg(),13,6)}"), "<IJ> \2\2M004");
  context->ElementKind = kPlainField;
  context->SetPageData("plain");
  EXPECT_EQ(Expanded(context, "{DominoData()}"), "plain");
  context->ElementFont = 3;
  EXPECT_EQ(Expanded(context, "{DominoData()} {MID(DominoMsg(),0,13)}"),
            "0007 \1\4"
            "000009999\2\1");
}

TEST(LabelProgramFunctions, ReadTheEpcTable) {
  TestContext context;
  StoreForm(context);
  EXPECT_EQ(Expanded(context, "{GetEpcFieldLen(4)}{FFEF(3)}{GEFD(0)}{CalcEpcLen(7,5,0)}"), "430");
  EXPECT_EQ(Expanded(context, R"({RfidEPCType("\x30")} {RfidEPCType("\x81")})"), "48 128");

  // The table has three entries, each with a type, a number of bits, a data offset and a variable.
  std::string& table = context->Rfid.EpcTable;
  table = RecordOfWords({323, 0, 14, 3, 3, 8, 0, -1, 2, 3, 2, -1, 3, 38, 3, 5}, 322, "ab5cde");
  table[64] = 6;
  EXPECT_EQ(Expanded(context,
                     "{GetEpcFieldType(1)} {GetEpcFieldLen(2)} {GetEpcFieldOffset(2)} "
                     "{GetEpcFieldData(0)} {GEFD(2)}{GEFD(3)}{GEFD(-1)}"),
            "2 38 11 ab cde");
  EXPECT_EQ(Expanded(context,
                     "{RfidEpcVarIdCount()} {GetEpcFieldVarID(2)} {GetEpcFieldVarIndex(2)} "
                     "{GetEpcFieldVarID(3)} {FindEpcField(3,2)} {FindEpcField(3,3)}"),
            "1 5 1 -1 2 0");
  const char* lengths =
      R"({CalcEpcLen(7,5,0)} {CalcEpcLen(7,"0",1)} {CalcEpcLen(9,5,0)} {CalcEpcLenPrt(8,0)})";
  EXPECT_EQ(Expanded(context, lengths), "24 12 0 20");
  table[4] = 15;
  EXPECT_EQ(Expanded(context, lengths), "24 12 34 0");
}

TEST(LabelProgramFunctions, ReadTheAreasOfATag) {
  ExpectExpansions(
      {
          {"{RfField(1)} {RfFldLen(1)} {RfFldOffset(1)} {RfFldLock(1)}", "epc 3 6 2"},
          {"{RfField(3)}{RfFldLen(4)} {RfFldOffset(4)} {RfFldLock(4)} {RfFldLockLen(4)}",
           "-1 -1 0 -1"},
          {"{RfFldLen(8)} {RfVarID(8)} {RfVarID(1)}", "8 1 -1"},
          {"{RfFldIsLock(1,20)}{RfFldIsLock(2,20)} {RfFldSize(2)} {SatoRfidLockMask()}",
           "10 64 10001"},
          {"{SatoRfidComma(1)}|{SatoRfidComma(4)}|{SatoRfidComma(8)}|{SatoRfidComma(2)}", ",||,|"},
          {R"({ZebraRfidSectionLock("")})", "^RLB,3,3^FS\r\n^RLB,511,1^FS\r\n"},
          {"{RfidReadStoreFieldFormat(8)} {RfidReadStoreFieldFormat(2)} "
           "{RfidReadStoreFieldFormat(1)}",
           "22 11 128"},
      },
      [](TestContext& context) {
        StoreForm(context);
        auto& areas = context->Rfid.FieldBlocks;
        areas[0] = TestRfidBlock{.Data = "epc", .Offset = 6, .LockMode = 2};
        areas[1] = TestRfidBlock{.Data = "user", .LockMode = 3};
        areas[1][28] = 0x1C;
        areas[1][28 + 63] = 1;
        areas[3] = TestRfidBlock{.Data = "5", .Flags = 0x100};
        context->Model->RfidFieldTypes = {{.BlocksCount = 16, .BlockSize = 4, .FieldTypeID = 2}};
        context->MonitorCountRecord = {.StoreFields = 10, .StoreFormats = {11, 22}};
      });
}

}  // namespace
}  // namespace thermdrv::testing
