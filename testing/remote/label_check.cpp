#include "testing/remote/label_check.h"

#include <QRegularExpression>

#include "container/engine/label/label_file.h"
#include "packages/framework/documents/document.h"

namespace orv::testing {

QString LayoutOf(TzelDocument& document) {
  TLabelEntries entries{.DBObjects = "", .LayoutProperties = ""};
  document.ObjectsDB().DoSave(entries);
  // Who saved it last, and when.
  static const QRegularExpression kStamp(R"( (Host\w+|Created)="[^"]*")");
  return QString::fromStdString(*entries.LayoutProperties + *entries.DBObjects).remove(kStamp);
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
    // Without a shape it may be a database that cannot be reached, which is no fault of the file.
    if (shape) errors += message;
  };
  label.SetFileName(document.GetFilename());
  if (label.Load() != kLoaded || !errors.isEmpty()) fail("cannot be read. " + errors.join(' '));

  const QString saved = LayoutOf(document);
  const QString read = LayoutOf(copy);
  if (read == saved) return;
  const qsizetype from = std::ranges::mismatch(saved, read).in1 - saved.begin() - 100;
  fail("was saved with\n" + saved.mid(from, 200) + "\nand comes back with\n" + read.mid(from, 200));
}

}  // namespace orv::testing
