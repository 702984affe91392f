#include "testing/printer/fields.h"

#include <span>
#include <stdexcept>

#include "base/scope_guard.h"
#include "testing/printer/functions.h"

namespace orv::testing {
namespace {

// Returns whether the function prints no text: it hides or aligns the field, or stores or reports
// something after the print.
bool ShowsNothing(const ContentPiece& piece) {
  constexpr const char* kNames[] = {"I", "J", "WINF", "WTMP", "WUSER", "WLOG"};
  return std::ranges::any_of(kNames, [&](const char* name) { return piece.Calls(name); });
}

class ContentWriter {
 public:
  // `label` is the number of labels that were printed since the field got its content.
  ContentWriter(const PrinterFields& fields, int label) : FFields(fields), FLabel(label) {}

  QString Write(const QString& content) const {
    const std::vector<ContentPiece> pieces = PiecesOf(content);
    QString text;
    for (std::span rest(pieces); !rest.empty();) {
      const ContentPiece& piece = rest.front();
      rest = rest.subspan(1);
      NumberFormat format;
      while (piece.IsFunction && !rest.empty() && format.Take(rest.front())) rest = rest.subspan(1);
      text += piece.IsFunction ? Result(piece, format) : piece.Text;
    }
    return text;
  }

 private:
  QString Result(const ContentPiece& call, const NumberFormat& format) const {
    if (ShowsNothing(call)) return {};
    if (call.Calls("SER") && !call.Arguments.isEmpty()) return Serial(call.Arguments, format);
    if (call.Calls("?")) return call.Arguments.value(1);
    if (call.Calls("SELECT")) return call.Arguments.value(2);
    // Files that labels write are not simulated, so reading them returns "0".
    if (call.Calls("RTMP") || call.Calls("RUSER")) return "0";

    QStringList values;
    for (const QString& argument : call.Arguments) values += ValueOf(argument);
    if (const auto time = ReadClock(call.Text, values)) return *time;
    if (FFields.Contains(call.Text)) return Part(FFields.ValueOf(call.Text), values);
    if (const auto result = Calculate(call.Text, values, format)) return *result;
    throw std::runtime_error("the printer does not know [" + call.Text.toStdString() + "]");
  }

  QString ValueOf(const QString& argument) const {
    return FFields.Contains(argument) ? FFields.ValueOf(argument) : argument;
  }

  // Returns a part of the text: "[NAME,3]" is everything from the third character, "[NAME,3,2]" is
  // two characters from there.
  static QString Part(const QString& text, const QStringList& range) {
    if (range.isEmpty()) return text;
    const auto number = [&](int i) { return static_cast<int>(range[i].toDouble()); };
    return text.mid(number(0) - 1, range.size() > 1 ? number(1) : -1);
  }

  // Returns the current number of a counter. The arguments are the start with its leading zeros,
  // the step, and the number of labels with the same number.
  QString Serial(const QStringList& arguments, const NumberFormat& format) const {
    const QString& start = arguments.front();
    const int step = arguments.size() > 1 ? arguments[1].toInt() : 1;
    const int repeats = arguments.size() > 2 ? std::max(arguments[2].toInt(), 1) : 1;
    return format.AsLongAs(start).Write(format.Read(start) + double(step) * (FLabel / repeats));
  }

  const PrinterFields& FFields;
  const int FLabel;
};

}  // namespace

QString PrinterFields::ValueOf(const QString& name) const {
  if (FOpenFields.contains(name))
    throw std::runtime_error("the field " + name.toStdString() + " shows itself");
  FOpenFields.insert(name);
  const base::ScopeGuard close([&] { FOpenFields.remove(name); });
  const Field field = FFields.value(name);
  return ContentWriter(*this, FLabel - field.FirstLabel).Write(field.Content);
}

bool PrinterFields::HasCounter() const {
  return std::ranges::any_of(FFields,
                             [](const Field& field) { return field.Content.contains(u"[SER:"); });
}

}  // namespace orv::testing
