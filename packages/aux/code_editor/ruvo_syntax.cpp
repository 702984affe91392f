#include "packages/aux/code_editor/ruvo_syntax.h"

#include <QByteArray>
#include <algorithm>

namespace orv {
namespace {

using enum TRuvoStyle;

// The keywords of the language, each between two blanks.
constexpr std::string_view kKeywords =
    " alias all and as attach auto autox begin call case cfunction clear dcomplex dec declare"
    " default dim do double each else elseif end endif error exit explicit export external false"
    " finally for funcaddr function giant goaddr gosub goto if iff ift ifz import in inc internal"
    " is librarys loop mod module new next not nothing off on option or print program protected"
    " public quit read redim return sbyte scomplex select sfunction shared single slong sshort"
    " static step stop string sub subaddr swap then to true try type typeof ubyte ulong union until"
    " ushort version void when while write xlong xor ";
constexpr std::string_view kSymbols = ",;:.(){}[]=-+*/^%<>#";
constexpr std::string_view kWordEnds = " \t\r\n'\"{,;:.()}[]=-+*/^%<>#";
constexpr std::string_view kDigits = "0123456789";

size_t Until(std::string_view text, std::string_view stops, size_t from = 0) {
  return std::min(text.find_first_of(stops, from), text.size());
}

size_t While(std::string_view text, std::string_view allowed, size_t from = 0) {
  return std::min(text.find_first_not_of(allowed, from), text.size());
}

size_t NumberLength(std::string_view text) {
  if (text.starts_with("0x")) return While(text, "0123456789abcdefABCDEF", 2);
  const size_t whole = While(text, kDigits);
  return text.substr(whole).starts_with('.') ? While(text, kDigits, whole + 1) : whole;
}

bool IsKeyword(std::string_view word, TRuvoDialect dialect) {
  const QByteArray lower = QByteArray(word.data(), std::ssize(word)).toLower();
  if (dialect == TRuvoDialect::PrinterProgram && lower == "zel") return true;
  return kKeywords.find(' ' + lower.toStdString() + ' ') != std::string_view::npos;
}

}  // namespace

TRuvoToken NextRuvoToken(std::string_view text, TRuvoDialect dialect, bool inBlockComment) {
  const char first = text.front();
  if (inBlockComment || (first == '{' && dialect == TRuvoDialect::Basic))
    return {BlockComment, std::min(Until(text, "}") + 1, text.size())};
  if (first == '\'') return {LineComment, Until(text, "\r\n")};
  if (first == '"') {
    const size_t end = Until(text, "\"\r\n", 1);
    return {String, text.substr(end).starts_with('"') ? end + 1 : end};
  }
  if (kDigits.find(first) != std::string_view::npos) return {Number, NumberLength(text)};
  if (kSymbols.find(first) != std::string_view::npos) return {Symbol, 1};
  const size_t word = Until(text, kWordEnds);
  if (word == 0) return {Plain, 1};
  return {IsKeyword(text.substr(0, word), dialect) ? Keyword : Plain, word};
}

}  // namespace orv
