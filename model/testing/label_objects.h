// Functions that add objects to a label, for tests that print or export it. Lengths are in
// millimetres.
#pragma once

#include <QPainter>

#include "base/safe_file.h"
#include "common/files/host_path.h"
#include "model/document/datasources/connections.h"
#include "model/document/objects_db.h"
#include "model/document/widgets/counter.h"
#include "model/objects/boxes/picture.h"
#include "model/objects/text/text.h"

namespace orv::testing {

inline void SetLabelSize(TzelObjectsDB& label, double width, double height) {
  TzelLayoutProperties& layout = label.LayoutProperties();
  layout.SetWidth(width);
  layout.SetPageWidth(width);
  layout.SetHeight(height);
  layout.SetPageHeight(height + layout.Gap());
  label.GetActiveLayer();
  label.UpdateLayersSize();
}

inline void Place(TZWDeShapeBase& shape, const QRectF& place) {
  const QRectF r(place.topLeft() * CoordsPixelsPerMMConvertValue,
                 place.size() * CoordsPixelsPerMMConvertValue);
  shape.SetBounds(TRectF(r.left(), r.top(), r.right(), r.bottom()));
}

// Adds a new object to the container, or to the active layer when that is null.
template <typename T>
T& AddShape(TzelObjectsDB& label, TZWDeContainer* container = nullptr) {
  auto shape = MakeShape<T>();
  T& added = *shape;
  (container ? container : label.GetActiveLayer())->Add(std::move(shape));
  return added;
}

// Adds a black box without an outline.
inline TzelRectangle& AddBox(TzelObjectsDB& label, const QRectF& place,
                             TZWDeContainer* container = nullptr) {
  auto& box = AddShape<TzelRectangle>(label, container);
  box.SetPenRec({.Style = TPenStyle::psClear});
  box.SetBrushRec({clBlack, TBrushStyle::bsSolid});
  Place(box, place);
  return box;
}

// Adds a picture whose left half is black and whose right half is white.
inline TzelPicture& AddHalfBlackPicture(TzelObjectsDB& label, const QRectF& place) {
  QImage image((place.size() * 10).toSize(), QImage::Format_RGB32);
  image.fill(Qt::white);
  QPainter(&image).fillRect(0, 0, image.width() / 2, image.height(), Qt::black);
  auto& picture = AddShape<TzelPicture>(label);
  picture.Picture().Picture().SetImage(image);
  Place(picture, place);
  return picture;
}

inline TzelText& AddText(TzelObjectsDB& label, const QString& content) {
  auto& text = dynamic_cast<TzelText&>(*label.AddObject(TzelLayoutObject::zelText));
  text.SetRefPoint({20, 40});
  text.SetText(content);
  return text;
}

// Adds a counter that starts at 1, and a text that shows it.
inline TzelCounter& AddCounter(TzelObjectsDB& label) {
  auto& counter = AddShape<TzelCounter>(label);
  counter.SetCurrentValue(1);
  AddText(label, "1").DataLink().SetVariable(&counter);
  label.CheckForDependencies();
  return counter;
}

// Adds a datasource, opens its query, and returns a new text that shows the field.
inline TzelText& AddRecords(TzelObjectsDB& label, const QString& connectionString,
                            const QString& query, const QString& field) {
  TzelDBConnection& connection = label.CreateDBConnectionObject();
  connection.SetConnectionString(connectionString);
  TzelDatasource& records = connection.Datasources().Add();
  records.SetSQLText(query);
  connection.Connect(true);
  TzelText& text = AddText(label, "");
  text.DataLink().SetZelDatasource(&records);
  text.DataLink().SetFieldName(field);
  label.CheckForDependencies();
  return text;
}

// Writes the table to a CSV file and adds a datasource for it. The first line has the field names,
// separated by ";". Returns a new text that shows the first field.
inline TzelText& AddCsvRecords(TzelObjectsDB& label, const std::filesystem::path& folder,
                               const std::string& table) {
  base::WriteFileSafely(folder / "records.csv", table);
  return AddRecords(label,
                    "Provider=Microsoft.Jet.OLEDB.4.0;Data Source=" + FromHostPath(folder) +
                        ";Extended Properties=\"text\"",
                    "SELECT * FROM [records.csv]",
                    QString::fromStdString(table.substr(0, table.find_first_of(";\n"))));
}

}  // namespace orv::testing
