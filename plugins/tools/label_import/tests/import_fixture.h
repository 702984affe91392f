// Imports a program from the folder "programs" of a temporary folder.
#pragma once

#include <gmock/gmock.h>

#include <QBuffer>
#include <QDir>

#include "drawing/containers/layer.h"
#include "model/objects/barcodes/object/barcode.h"
#include "model/objects/boxes/picture.h"
#include "model/objects/text/text.h"
#include "model/testing/document_fixture.h"
#include "packages/framework/documents/document.h"
#include "plugins/tools/label_import/converter.h"

namespace orv::testing {

inline ::testing::AssertionResult AreNear(const TRectF& a, const TRectF& b,
                                          float tolerance = 0.02f) {
  const float worst = std::max({std::abs(a.Left - b.Left), std::abs(a.Top - b.Top),
                                std::abs(a.Right - b.Right), std::abs(a.Bottom - b.Bottom)});
  if (worst <= tolerance) return ::testing::AssertionSuccess();
  ::testing::AssertionResult failure = ::testing::AssertionFailure();
  for (const TRectF& r : {a, b})
    failure << "(" << r.Left << " " << r.Top << " " << r.Right << " " << r.Bottom << ") ";
  return failure;
}

inline QByteArray PngOf(QSize size) {
  QImage image(size, QImage::Format_RGB32);
  image.fill(Qt::black);
  QBuffer buffer;
  image.save(&buffer, "PNG");
  return buffer.data();
}

class ImportTest : public DocumentTest {
 protected:
  TzelObjectsDB& Import(const QByteArray& program) {
    Imported = std::make_unique<TzelDocument>();
    Converter.Translate(program, PathOf("programs/label.lbl"), *Imported, PathOf("import.ini"));
    return Imported->ObjectsDB();
  }

  template <typename T>
  T& Object(const QString& name) const {
    return Named<T>(Imported->ObjectsDB(), name);
  }
  // Imports a program and returns its only object.
  template <typename T>
  T& ImportOne(const QByteArray& program) {
    const TZWDeLayer& layer = *Import(program).GetLayer(0);
    if (layer.ItemCount() != 1)
      throw std::runtime_error("Not one object: " + program.toStdString());
    return dynamic_cast<T&>(*layer.GetItem(0));
  }
  QString Messages() const { return Converter.Log().Lines().join('|'); }

  void WriteFile(const char* name, const QByteArray& bytes) const {
    QFile file(PathOf(name));
    ASSERT_TRUE(QDir().mkpath(QFileInfo(file).path()) && file.open(QFile::WriteOnly));
    file.write(bytes);
  }

  const base::testing::TemporaryRoot Root;
  TZelQuillanToZelObjectsDBParser Converter;
  std::unique_ptr<TzelDocument> Imported;
};

}  // namespace orv::testing
