#include "testing/remote/label_check.h"

#include <QFile>
#include <QRegularExpression>

#include "container/engine/label/label_file.h"
#include "model/base/errors.h"
#include "model/document/links/widget_list.h"
#include "model/document/widgets/counter.h"
#include "packages/framework/documents/document.h"

namespace orv::testing {
namespace {

// Returns the tags of an XML text and the texts between them.
QStringList WordsOf(QString xml) {
  static const QRegularExpression kEmptyElement(R"(<(\w+)></\1>)");
  static const QRegularExpression kBracket("[<>]");
  // If a text or barcode shows the time, its content and bounds have changed since the label was
  // saved.
  static const QRegularExpression kTimedContent(
      R"(<(Text|Left|Top|Right|Bottom)>[^<]*|<!\[CDATA\[[^\]]*)");
  if (xml.contains("TzelDateTime")) xml.remove(kTimedContent);
  // A label with only hidden layers has no active layer. Reading it from a file activates one.
  static const QRegularExpression kActiveLayer(R"(<ActiveL>\d+</ActiveL>)");
  xml.remove(kActiveLayer);
  // An empty extension for pictures is not stored, and is read as this default.
  xml.remove("<DefExt>.jpg</DefExt>");
  return xml.replace(kEmptyElement, R"(<\1/>)").split(kBracket, Qt::SkipEmptyParts);
}

// The sizes of texts are recalculated from rounded numbers when a label is read, so they may differ
// a little.
bool AreAlike(const QString& first, const QString& second) {
  bool areNumbers[2];
  const double difference = first.toDouble(&areNumbers[0]) - second.toDouble(&areNumbers[1]);
  return first == second || (areNumbers[0] && areNumbers[1] && qAbs(difference) < 0.01);
}

// Returns whether the shape shows a placeholder because it cannot read a picture outside the label.
bool LacksPicture(const TZWDeShapeBase& shape) {
  return shape.HasEmptyPicture() && !shape.Picture().StorePicture();
}

// Returns whether the file that keeps the counter's value is missing or cannot be used.
bool LacksFile(TzelCounter& counter) {
  try {
    counter.PrepareForPrinting();
    return counter.SaveToFile() && !QFile::exists(counter.FilePath());
  } catch (const EzelException&) {
    return true;
  }
}

// Without its file, a counter has become 0 in the reopened label. Updates it in the saved one too.
void UpdateCountersWithoutFile(TzelObjectsDB& saved, TzelObjectsDB& reopened) {
  const TDocumentLock lock(saved);
  for (TzelCounter* const counter : reopened.WidgetList().GetCounterList()) {
    IzelLinkedWidget* const original = AsWidget(saved.WidgetList().FindWidgetByID(counter->ID()));
    if (original && LacksFile(*counter)) original->Update();
  }
}

}  // namespace

QString LayoutOf(TzelDocument& document) {
  TLabelEntries entries{.DBObjects = "", .LayoutProperties = ""};
  document.ObjectsDB().DoSave(entries);
  // These attributes state who saved the label last, and when.
  static const QRegularExpression kStamp(R"( (Host\w+|Created)="[^"]*")");
  return QString::fromStdString(*entries.LayoutProperties + *entries.DBObjects).remove(kStamp);
}

void CheckSameLayout(const QString& before, const QString& after, const QString& event) {
  const QStringList wordsBefore = WordsOf(before);
  const QStringList wordsAfter = WordsOf(after);
  const auto [inBefore, inAfter] = std::ranges::mismatch(wordsBefore, wordsAfter, AreAlike);
  if (inBefore == wordsBefore.end() && inAfter == wordsAfter.end()) return;
  const qsizetype from = std::max<qsizetype>(inBefore - wordsBefore.begin() - 12, 0);
  const QString texts[] = {wordsBefore.mid(from, 20).join(' '), wordsAfter.mid(from, 20).join(' ')};
  throw std::runtime_error(QString("Before %1 the label had\n%2\nand afterwards\n%3")
                               .arg(event, texts[0], texts[1])
                               .toStdString());
}

void CheckSavedFile(TzelDocument& document) {
  const auto fail = [&](const QString& reason) {
    throw std::runtime_error((document.GetFilename() + ": " + reason).toStdString());
  };
  TzelDocument copy;
  TzelObjectsDB& label = copy.ObjectsDB();
  QStringList errors;
  label.OnDocumentLoadError = [&](auto&, auto, const QString& message) { errors += message; };
  label.OnObjectsDBLoadError = [&](auto&, const auto* shape, const QString& message, int) {
    // An error without a shape may be an unreachable database, which is not the file's fault.
    if (shape && !LacksPicture(*shape)) errors += message;
  };
  label.SetFileName(document.GetFilename());
  if (label.Load() != kLoaded || !errors.isEmpty()) fail("cannot be read. " + errors.join(' '));
  const QString layout = LayoutOf(copy);
  UpdateCountersWithoutFile(document.ObjectsDB(), label);
  CheckSameLayout(LayoutOf(document), layout, "saving " + document.GetFilename());
}

}  // namespace orv::testing
