#include "packages/aux/script_merge/vbscript/interpreter.h"

#include <gmock/gmock.h>

#include <QLocale>
#include <random>

#include "common/testing/print_qt.h"

namespace orv::vbs {
namespace {

using namespace std::chrono_literals;

class TMarker : public QObject {
  Q_OBJECT
  Q_PROPERTY(double Power MEMBER Power)
  Q_PROPERTY(QObject* Self READ Self CONSTANT)

 public:
  QObject* Self() { return this; }
  Q_INVOKABLE QString Mark(int count, const QString& text = "-") {
    return text.repeated(std::min(count, 9));
  }
  Q_INVOKABLE void Jam() { throw std::runtime_error("jammed"); }

  double Power = 50;
};

// Runs the script and returns the value of its variable `r`, or "error N".
QString ResultOf(const QString& script) {
  QLocale::setDefault(QLocale("en_US"));
  TMarker marker;
  TInterpreter interpreter;
  interpreter.AddObject("ZEL", marker);
  try {
    interpreter.Load(script + "\nDim r\nFunction Result : Result = CStr(r) : End Function");
    return interpreter.Call("result", {}).toString();
  } catch (const EScriptError& error) {
    return "error " + QString::number(error.Number);
  }
}

using TCases = std::initializer_list<std::pair<const char*, const char*>>;

TEST(VBScript, Expressions) {
  // clang-format off
  for (const auto& [expression, result] : TCases{
      {"1 + 2 * 3 ^ 2 - -1", "20"}, {"-2 ^ 2", "-4"}, {"2 ^ -1", "0.5"}, {"7 \\ 2 & -7 Mod 3", "3-1"},
      {"2.5 \\ 1 & 3.5 \\ 1", "24"}, {"1 / 3", "0.333333333333333"}, {"1 / 0", "error 11"},
      {"2147483647 + 1", "2147483648"}, {"1e300 * 1e300", "error 6"}, {"&HFFFF & \" \" & &HFFFF&", "-1 65535"},
      {"\"1\" + \"2\" & (\"1\" + 2)", "123"}, {"\"a\" + 1", "error 13"}, {"\"a\"\"b\"", "a\"b"},
      {"\"10\" > 9 And \"10\" < \"9\"", "True"}, {"Empty = 0 And Empty = \"\"", "True"},
      {"Not 1 = 2", "True"}, {"Not 1", "-2"}, {"6 And 3 Or 8 Xor 1", "11"}, {"False Imp True Eqv False", "True"},
      {"IsNull(Null + 1) & (Null And False) & (Null Or True) & (Null & \"a\")", "TrueFalseTruea"},
      {"Null", "error 94"}, {"ZEL.Self Is ZEL And Not ZEL Is Nothing", "True"},
      {"CInt(2.5) & CInt(3.5) & Round(0.125, 2) & Int(-1.5) & Fix(-1.5)", "240.12-2-1"},
      {"CInt(40000)", "error 6"}, {"Sqr(-1)", "error 5"}, {"Hex(255) & Oct(8) & Hex(-1)", "FF10FFFF"},
      {"FormatNumber(-1234.567, 1)", "-1,234.6"}, {"RGB(1, 2, 300)", "16712193"}, {"Abs(-2) & Sgn(-5)", "2-1"},
      {"Left(\"abc\", 2) & Mid(\"abc\", 2) & Right(\"abc\", 5) & Mid(\"abc\", 9)", "abbcabc"},
      {"Mid(\"abc\", 0)", "error 5"}, {"Len()", "error 450"}, {"Trim(\" a \") & UCase(\"ä\") & Len(12)", "aÄ2"},
      {"InStr(\"abab\", \"b\") & InStr(3, \"abaB\", \"b\", vbTextCompare) & InStrRev(\"abab\", \"a\")", "243"},
      {"Replace(\"a.b.c\", \".\", \"--\", 1, 1)", "a--b.c"}, {"Join(Split(\"a,b,,c\", \",\"), \"|\")", "a|b||c"},
      {"Chr(128) & Asc(\"€\") & AscW(\"€\") & String(2, 65) & StrReverse(\"ab\")", "€1288364AAba"},
      {"Space(2000000000)", "error 14"}, {"StrComp(\"a\", \"B\") & StrComp(\"a\", \"B\", 1)", "1-1"},
      {"TypeName(1) & TypeName(1.5) & TypeName(\"\") & VarType(Array())", "IntegerDoubleString8204"},
      {"IsNumeric(\" 1e3\") & IsNumeric(\"x\") & IsDate(\"2027-02-30\")", "TrueFalseFalse"},
      {"#1/31/2027# + 1.5", "2/1/2027 12:00:00"}, {"DateAdd(\"m\", 1, #2027-01-31#)", "2/28/2027"},
      {"DateSerial(2027, 14, 0)", "1/31/2028"}, {"TimeSerial(13, 70, 0)", "14:10:00"},
      {"DateDiff(\"yyyy\", #12/31/2026#, #1/1/2027#) & DateDiff(\"d\", #1/1/2027 23:00#, #1/3/2027#)", "12"},
      {"DatePart(\"ww\", #1/1/2027#, vbMonday, 2) & Weekday(#12/26/2026#) & WeekdayName(1)", "537Sunday"},
      {"Year(CDate(\"2027-03-28 2:30\")) & Hour(\"2027-03-28 2:30\") & MonthName(2, True)", "20272Feb"},
      {"CreateObject(\"Scripting.FileSystemObject\")", "error 429"}, {"MsgBox(\"a\")", "error 70"},
      {"Eval(\"1\")", "error 13"}, {"New RegExp", "error 1002"},
      {"zel.mark(2.5, 7) & MARK(1) & power", "77-50"}, {"ZEL.Mark()", "error 450"},
      {"ZEL.deleteLater", "error 438"}})
    // clang-format on
    EXPECT_EQ(ResultOf("r = " + QString(expression)), result) << expression;
}

TEST(VBScript, Statements) {
  // clang-format off
  for (const auto& [script, result] : TCases{
      {"r = 1 + _\n 2 ' three\nRem nothing", "3"},
      {"If 0 Then r = 1 : r = 2 Else r = 3 : r = r + 1", "4"},
      {"If Null Then\nr = 1\nElseIf 2 Then\nr = 2\nElse\nr = 3\nEnd If", "2"},
      {"Select Case 3\nCase 1, 2 : r = 1\nCase 4, 3\nr = 2\nCase Else : r = 3\nEnd Select", "2"},
      {"For i = 5 To 1 Step -2 : r = r & i : Next : r = r & i", "531-1"},
      {"For Each x In Array(1, 2, 3)\nIf x = 3 Then Exit For\nr = r & x\nNext", "12"},
      {"Do : r = r + 1 : While 1 : Exit Do : Wend : Loop", "1"},
      {"Do Until r > 2 : r = r + 1 : Loop : Do : r = r * 2 : Loop While r < 10", "12"},
      {"Dim a(2, 1) : a(2, 1) = 5 : b = a : b(2, 1) = 6 : r = a(2, 1) & b(2, 1) & UBound(a, 2)", "561"},
      {"Dim a(2) : a(3) = 1", "error 9"}, {"ReDim a(2000000000)", "error 7"},
      {"Dim a() : ReDim a(1) : a(1) = 7 : ReDim Preserve a(5) : r = a(1) & UBound(a)", "75"},
      {"a = Array(Array(1)) : a(0)(0) = 2 : r = a(0)(0)", "2"}, {"Do : a = Array(a) : Loop", "error 7"},
      {"r = K\nConst K = 2", "2"}, {"Const K = 2 : K = 3", "error 501"}, {"Dim r", "error 1041"},
      {"Option Explicit\nx = 1", "error 500"}, {"Missing 1", "error 13"},
      {"Sub S(a, ByVal b) : a = a + 1 : b = 0 : End Sub\n"
       "x = 1 : y = 1 : S x, y : Call S(x, y) : S (x), y : v = Array(5) : S v(0), y : r = x & y & v(0)", "316"},
      {"Sub S(a) : a = 2 : End Sub\nx = 1 : S(x) : S (x + 1) * 2 : r = x", "1"},
      {"Function F(n)\nIf n < 2 Then F = 1 : Exit Function\nF = n * F(n - 1)\nEnd Function\nr = F(10)", "3628800"},
      {"Sub A : t = 1 : End Sub\nSub B : r = IsEmpty(t) : End Sub\nA : B", "True"},
      {"Sub S : S : End Sub\nS", "error 28"},
      {"With ZEL\n.Power = \"7.5\" : r = .Mark(1, .Power)\nEnd With", "7.5"},
      {"Set o = ZEL.Self : Power = 3 : r = o.Power", "3"}, {"Set o = 1", "error 424"},
      {"Sub S : x = 1 / 0 : r = 9 : End Sub\nOn Error Resume Next : S : r = r & Err & Err.Description",
       "11Division by zero"},
      {"On Error Resume Next : ZEL.Jam : r = Err.Description : Err.Clear : r = r & Err.Number", "jammed0"},
      {"On Error Resume Next : If 1 / 0 Then r = Err Else r = 0", "11"},
      {"On Error Resume Next : Err.Raise 7, , , \"help\", 3 : r = Err.HelpFile & Err.HelpContext", "help3"},
      {"On Error Resume Next : On Error GoTo 0 : Err.Raise 1234", "error 1234"},
      {"Class C\nEnd Class", "error 1024"}, {"Exit Sub", "error 1039"}, {"r = \"a", "error 1033"}})
    // clang-format on
    EXPECT_EQ(ResultOf(script), result) << script;
}

TEST(VBScript, ErrorsTellTheirPlace) {
  const struct {
    const char* Line;
    int Number;
    int Column;
  } cases[] = {{"x = F(1, (2)  ' open", 1006, 12},
               {"x = 1 y", 1025, 6},
               {"  Foo(1, 2)", 1044, 11},
               {"x = 1 : y = 1 / 0", 11, 8}};
  for (const auto& c : cases) {
    try {
      TInterpreter().Load("\r\n" + QString(c.Line));
      ADD_FAILURE() << c.Line;
    } catch (const EScriptError& error) {
      EXPECT_EQ(std::tuple(error.Number, error.Place.Line, error.Place.Column),
                std::tuple(c.Number, 2, c.Column));
    }
  }
}

TEST(VBScript, EndlessAndBottomlessScriptsEnd) {
  TInterpreter interpreter;
  interpreter.Timeout = 50ms;
  EXPECT_THROW(interpreter.Load("On Error Resume Next\nDo : x = 1 / 0 : Loop"), EScriptTimeout);
  for (const char* const opening : {"(", "-", "Not ", "F("})
    EXPECT_EQ(ResultOf("r = " + QString(opening).repeated(50'000)), "error 28");
  EXPECT_EQ(ResultOf(QString("If 1 Then ").repeated(50'000)), "error 28");
  EXPECT_EQ(ResultOf("r = 0" + QString(" + 1").repeated(50'000)), "50000");
}

TEST(VBScript, ADamagedScriptRunsOrGivesAnError) {
  const QStringList words = QString(
                                "Dim a ( 3 ) \n Function F ( x , ByVal y ) \n ReDim Preserve a ( y "
                                ") : F = Mid ( x , y ) & a ( 1 ) \n "
                                "End Function \n For i = 1 To 3 Step 1 \n Select Case i \n Case 1 "
                                ", 2 : a ( i ) = F ( a ( 0 ) , 3 ) \n "
                                "End Select \n Next \n With ZEL \n If .Power > 1 Then .Mark 2 , "
                                "Null Else x = DateAdd ( \"m\" , 2147483647 , Now ) \n End With")
                                .split(' ');
  std::mt19937 random(1);
  for (int round = 0; round < 5000; ++round) {
    QStringList damaged = words;
    for (int n = 0; n < 1 + round % 3; ++n)
      damaged[random() % words.size()] = words[random() % words.size()];
    TMarker marker;
    TInterpreter interpreter;
    interpreter.AddObject("ZEL", marker);
    interpreter.Timeout = 20ms;
    try {
      interpreter.Load(damaged.join(' '));
    } catch (const EScriptError& error) {
      ASSERT_GT(error.Place.Line, 0) << error.what();
    } catch (const EScriptTimeout&) {
    }
  }
}

}  // namespace
}  // namespace orv::vbs

#include "interpreter_test.moc"
