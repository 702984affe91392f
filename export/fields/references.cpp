#include "export/fields/references.h"

#include <QRegularExpression>

#include "common/text/number_bases.h"
#include "model/document/datasources/datasource.h"
#include "model/document/masks/mask.h"
#include "model/document/objects_db.h"
#include "model/document/prompts/prompt.h"
#include "model/document/widgets/counter.h"
#include "model/objects/printer_code/ruvo.h"
#include "model/objects/text/text.h"

namespace orv {
namespace {

bool IsReferredTo(const TZWDeShapeBase& shape) {
  const auto* const widget = dynamic_cast<const IzelLinkedWidget*>(&shape);
  if (widget && widget->GetClientCount() > 0) return true;
  // A text with a prefix or suffix has a separate field for its value.
  const auto* const text = dynamic_cast<const TzelText*>(&shape);
  return text && !(text->Prefix().isEmpty() && text->Suffix().isEmpty());
}

// Returns the object that shows its value in the field, or null. The fields for further lines of a
// text have the object's name with one more letter, and from the 27th on also a number.
const TZWDeShapeBase* FindObjectOf(const TQLHelper& helper, const QString& field) {
  static const QRegularExpression line(QStringLiteral(R"(^([a-z]|z\d+)?$)"));
  if (IsFunction(field)) return nullptr;
  const TZWDeShapeBase* found = nullptr;
  qsizetype length = 0;
  for (const TZWDeShapeBase* const object : helper.SentObjects) {
    const QString name = QuillanNameOf(*object);
    if (name.size() <= length || !field.startsWith(name, Qt::CaseInsensitive) ||
        !line.match(field.sliced(name.size())).hasMatch())
      continue;
    found = object;
    length = name.size();
  }
  return found;
}

// Returns the objects that a function call or reference uses, such as "T1" in "T1,2,3" and
// "LEN:T1".
std::vector<const TZWDeShapeBase*> ObjectsIn(const TQLHelper& helper, const QString& call) {
  static const QRegularExpression separators(QStringLiteral("[:,]"));
  std::vector<const TZWDeShapeBase*> objects;
  for (const QString& part : call.split(separators))
    if (const TZWDeShapeBase* const object = FindObjectOf(helper, part)) objects.push_back(object);
  return objects;
}

const QRegularExpression& Brackets() {
  static const QRegularExpression brackets(QStringLiteral(R"(\[([^\[\]]+)\])"));
  return brackets;
}

// Returns whether the printer needs the field of `source` for that of `object`.
bool Uses(const TQLHelper& helper, const TZWDeShapeBase& object, const TZWDeShapeBase& source,
          std::unordered_set<const TZWDeShapeBase*>& seen) {
  const auto* const widget = dynamic_cast<const IzelLinkedWidget*>(&source);
  if (&object == &source || (widget && widget->IsClient(object))) return true;
  const QString text = object.GetText();
  if (!text.contains(u'[') || !seen.insert(&object).second) return false;
  for (const QRegularExpressionMatch& match : Brackets().globalMatch(text)) {
    for (const TZWDeShapeBase* const named : ObjectsIn(helper, match.captured(1)))
      if (Uses(helper, *named, source, seen)) return true;
  }
  return false;
}

// Returns the object whose value a text or barcode shows, or null.
const TZWDeShapeBase* ShownObject(const TZWDeShapeBase& shape) {
  const auto* const package = dynamic_cast<const TzelPackage*>(&shape);
  return package ? package->DataLink().Variable() : nullptr;
}

}  // namespace

QString QuillanNameOf(const TZWDeShapeBase& shape) {
  const auto* const widget = dynamic_cast<const IzelQuillanWidget*>(&shape);
  const QString name = widget ? widget->GetQuillanName() : QString();
  return IsReferredTo(shape) && IsFunction(name) ? name + u'$' : name;
}

QString InvisibleMark(const TZWDeShapeBase& shape) {
  const auto* const widget = dynamic_cast<const IzelQuillanWidget*>(&shape);
  return widget && widget->GetInvisible() ? kInvisible : QString();
}

QString InvisibleMark(const TQLHelper& helper, const TZWDeShapeBase& shape, TColor ink) {
  const bool isWhite =
      ColorToRGB(ink) == ColorToRGB(clWhite) || helper.LightObjects.contains(&shape);
  return isWhite ? kInvisible : InvisibleMark(shape);
}

QStringList SuffixLines(const TzelText& text) {
  QString suffix = text.AffixAsShown(text.Suffix());
  if (suffix.endsWith(u'\n')) suffix.chop(1);
  return suffix.split(u'\n');
}

bool HasOneValueField(const TQLHelper& helper, const TzelText& text) {
  if (text.GetNbLines() < 2) return true;
  const qsizetype linesBefore = text.AffixAsShown(text.Prefix()).count(u'\n');
  return text.GetNbLines() == linesBefore + SuffixLines(text).size() &&
         (PrinterSource(helper, text.DataLink()) || PrinterQuery(text.DataLink()));
}

QString GetCounterName(const TQLHelper& helper, const TzelCounter& counter) {
  return counter.StandaloneSave() ? helper.FormedName(u'S' + counter.GetQuillanName())
                                  : QuillanNameOf(counter);
}

qsizetype CounterDigits(const TZWDeShapeBase* source) {
  const auto* const text = dynamic_cast<const TzelText*>(source);
  if (text && !text->GetMask().IsMasked()) return CounterDigits(text->DataLink().Variable());
  const auto* const counter = dynamic_cast<const TzelCounter*>(source);
  if (!counter || counter->StandaloneSave()) return 0;
  return TzelUtils::ConvertValueToStr(counter->GetMaxValue(), counter->KindOfCounter()).size();
}

QString ReferenceName(const TQLHelper& helper, const TZWDeShapeBase& source) {
  if (const auto moved = helper.MovedTo.find(&source); moved != helper.MovedTo.end())
    return moved->second;
  const auto* const counter = dynamic_cast<const TzelCounter*>(&source);
  return counter ? GetCounterName(helper, *counter) : QuillanNameOf(source);
}

TZWDeShapeBase* PrinterSource(const TQLHelper& helper, const TzelDatalink& link) {
  TZWDeShapeBase* const source = link.Variable();
  if (!helper.SentObjects.contains(source) || helper.GraphicObjects.contains(source) ||
      helper.ChangedObjects.contains(source))
    return nullptr;
  if (const auto* const text = dynamic_cast<const TzelText*>(source);
      text && !HasOneValueField(helper, *text))
    return nullptr;
  return dynamic_cast<TzelPrompt*>(source) ? AsDevicePrompt(source) : source;
}

TzelDatasource* PrinterQuery(const TzelDatalink& link) {
  if (link.GetDataBehavior() != TzelDataBehavior::zeldbSQLDatabase) return nullptr;
  return dynamic_cast<TzelDatasource*>(link.zelDatasource());
}

QString SplitOfQuery(const TzelDatalink& link) {
  return FunctionCall(
      "SPLIT", {PrinterQuery(link)->QuillanName(), QString::number(link.GetFieldIndex() + 1)});
}

bool IsSelection(const TQLHelper& helper, TZWDeShapeBase* source) {
  const TzelPrompt* const prompt = AsDevicePrompt(source);
  return prompt && helper.CPUType >= 8 &&
         prompt->GetDataBehavior() == TzelDataBehavior::zeldbVariable;
}

QString ChoicesName(const TQLHelper& helper, const TZWDeShapeBase& prompt) {
  return helper.FormedName(u'S' + QuillanNameOf(prompt));
}

QString SplitOfSelection(const TQLHelper& helper, const TZWDeShapeBase& prompt) {
  return FunctionCall("SPLIT", {ChoicesName(helper, prompt), QuillanNameOf(prompt)});
}

QString ReferenceTo(const TQLHelper& helper, TZWDeShapeBase& source) {
  return IsSelection(helper, &source) ? SplitOfSelection(helper, source)
                                      : Bracketed(ReferenceName(helper, source));
}

bool IsNamedInText(const TQLHelper& helper, const TZWDeShapeBase& shape) {
  // The fields of further lines have an additional letter after the name.
  const QRegularExpression name(
      "\\b" + QRegularExpression::escape(QuillanNameOf(shape)) + "[a-z]?\\b",
      QRegularExpression::UseUnicodePropertiesOption);
  return std::ranges::any_of(helper.SentObjects, [&](const TZWDeShapeBase* object) {
    if (const auto* const block = dynamic_cast<const TzelRuvo*>(object))
      return block->Lines().join(u' ').contains(name);
    const QString text = object->GetText();
    return text.contains(u'[') && text.contains(name);
  });
}

QString WithLiteralBrackets(const TQLHelper& helper, QString text, bool isFromOutside) {
  static const QRegularExpression words(QStringLiteral(R"(\[([^\[\]:,]+)\])"));
  if (!text.contains(u'[') || std::ranges::any_of(helper.SentObjects, [](const auto* shape) {
        return dynamic_cast<const TzelRuvo*>(shape);
      }))
    return text;
  const auto isField = [&](QStringView name) {
    // The fields for further lines of a text and for steps of a formula have longer names, so
    // shorter forms of the name are tested, too.
    for (; !name.isEmpty(); name.chop(1))
      if (!helper.Label.IsQuillanNameUnique(name.toString(), nullptr)) return true;
    return false;
  };
  const auto isFunction = [&](QStringView name) {
    // The printer may have other functions. Their names consist of capitals.
    const auto isCapital = [](QChar c) { return !c.isLower() && !c.isSpace(); };
    const auto isName = [&](const char* known) { return name == QLatin1StringView(known); };
    return std::ranges::any_of(kClockFunctions, isName) ||
           (!isFromOutside && std::ranges::all_of(name, isCapital));
  };
  for (auto match = words.match(text); match.hasMatch();
       match = words.match(text, match.capturedEnd())) {
    const QStringView word = match.capturedView(1);
    if (!isFunction(word) && !isField(word)) text.replace(match.capturedStart(), 1, "[U:$5B]");
  }
  return text;
}

QString WithoutCircles(const TQLHelper& helper, const TZWDeShapeBase& object, QString value) {
  for (auto match = Brackets().match(value); match.hasMatch();
       match = Brackets().match(value, match.capturedEnd())) {
    const auto formsCircle = [&](const TZWDeShapeBase* named) {
      // An object shows the same characters as the one whose value it shows.
      for (const TZWDeShapeBase* owner = &object; owner; owner = ShownObject(*owner)) {
        std::unordered_set<const TZWDeShapeBase*> seen;
        if (Uses(helper, *named, *owner, seen)) return true;
      }
      return false;
    };
    if (std::ranges::any_of(ObjectsIn(helper, match.captured(1)), formsCircle))
      value.replace(match.capturedStart(), 1, "[U:$5B]");
  }
  return value;
}

QString WithoutCircles(const TQLHelper& helper, const TzelDatalink& link, const QString& value) {
  const TZWDeShapeBase* const owner = link.GetShape();
  return owner ? WithoutCircles(helper, *owner, value) : value;
}

QString FillOf(const TzelMask& mask) {
  return mask.MissingChar().isNull() ? QChar(u' ') : mask.MissingChar();
}

QString NumberFormat(const QString& value, const QString& fill, int digits, int decimals) {
  return FunctionCall("*", {"1", value}) + FunctionCall("C", {fill}) +
         FunctionCall("D", {QString::number(digits), QString::number(decimals)});
}

bool IsStandaloneShape(const TQLHelper& helper, TZWDeShapeBase& shape, const TzelDatalink& link) {
  return !QuillanNameOf(shape).isEmpty() && !PrinterSource(helper, link);
}

}  // namespace orv
