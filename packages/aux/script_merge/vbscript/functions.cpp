#include "packages/aux/script_merge/vbscript/functions.h"

#include <QHash>

namespace orv::vbs {

using namespace Qt::StringLiterals;

const TFunction* FindFunction(const QString& name) {
  for (const auto& group : {TextFunctions(), NumberFunctions(), DateFunctions(), TypeFunctions()})
    for (const TFunction& function : group)
      if (function.Name == name) return &function;
  return nullptr;
}

std::optional<TValue> FindConstant(const QString& name) {
  static const QHash<QString, TValue> kConstants = [] {
    QHash<QString, TValue> constants{
        {u"cr"_s, u"\r"_s},           {u"lf"_s, u"\n"_s},
        {u"crlf"_s, u"\r\n"_s},       {u"newline"_s, u"\r\n"_s},
        {u"tab"_s, u"\t"_s},          {u"nullchar"_s, QString(QChar())},
        {u"nullstring"_s, QString()}, {u"objecterror"_s, static_cast<int32_t>(0x80040000)}};
    const auto count = [&](const QString& names, int32_t first, int32_t step = 1) {
      for (const QString& word : names.split(u' '))
        constants[word] = std::exchange(first, first + step);
    };
    count(u"usedefault true false"_s, -2);
    count(u"binarycompare textcompare"_s, 0);
    count(u"okonly okcancel abortretryignore yesnocancel yesno retrycancel"_s, 0);
    count(u"critical question exclamation information"_s, 16, 16);
    count(u"ok cancel abort retry ignore yes no"_s, 1);
    count(u"sunday monday tuesday wednesday thursday friday saturday"_s, 1);
    count(u"generaldate longdate shortdate longtime shorttime"_s, 0);
    count(
        u"empty null integer long single double currency date string object error boolean variant"_s,
        0);
    count(u"array"_s, 8192);
    count(u"black red"_s, 0, 0xFF);
    count(u"green yellow"_s, 0xFF00, 0xFF);
    count(u"blue magenta"_s, 0xFF0000, 0xFF);
    count(u"cyan white"_s, 0xFFFF00, 0xFF);
    return constants;
  }();
  const auto found = name.startsWith(u"vb") ? kConstants.find(name.mid(2)) : kConstants.end();
  return found == kConstants.end() ? std::nullopt : std::optional(*found);
}

TValue CallFunction(const TFunction& function, TArguments arguments) {
  if (arguments.size() < function.FewestArguments || arguments.size() > function.MostArguments)
    Fail(kWrongArgumentCount, function.Name.toString());
  return function.PassesNull && arguments[0].Is<TNull>() ? TNull() : function.Call(arguments);
}

}  // namespace orv::vbs
