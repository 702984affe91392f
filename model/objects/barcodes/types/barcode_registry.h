// The symbologies from which the user can choose, sorted by their display names, ignoring letter
// case. Plug-ins can add further ones. It must be used in the user interface's thread.
#pragma once

#include <QString>
#include <span>

#include "drawing/shapes/registry/shape_class.h"
#include "model/objects/barcodes/types/barcode_types.h"

namespace orv {

struct TRegisterBarcodeInfosRec {
  TzelBarcodeCategory BCCategory;
  const TZWDeShapeClass* BCShapeClass;
  QString BarcodeDispName;
  QString BarcodeHelpText;  // a key of the catalogues
  TzelBarcodeType BarcodeType;
};

namespace TzelRegisterBarcode {

// Adds a symbology, and registers its class as a shape class. If the name is already in use, it is
// ignored. Always returns true.
ZELOBJECTSDB_EXPORT bool RegisterBarcode(TzelBarcodeCategory category,
                                         const TZWDeShapeClass* shapeClass,
                                         const QString& displayName, TzelBarcodeType type,
                                         const QString& helpText);
// Removes the first record of the class. If it was the only one, and RegisterBarcode had registered
// the class as a shape class, this registration is removed too.
ZELOBJECTSDB_EXPORT void UnRegisterBarcode(const TZWDeShapeClass* shapeClass);
// Sets the help text in the last record of the class. Returns false if there is no record.
ZELOBJECTSDB_EXPORT bool RegisterBarcodeHelpText(const TZWDeShapeClass* shapeClass,
                                                 const QString& helpText);
ZELOBJECTSDB_EXPORT void ClearBarcodeList();

// All records. The span is valid until the list changes.
ZELOBJECTSDB_EXPORT std::span<const TRegisterBarcodeInfosRec> GetEnumerator();

// Finds the class by its exact display name. Null when there is none.
ZELOBJECTSDB_EXPORT const TZWDeShapeClass* FindBarcodeClass(const QString& displayName);
// Finds the first class for this type. Null when there is none.
ZELOBJECTSDB_EXPORT const TZWDeShapeClass* FindBarcodeClass(TzelBarcodeType type);
// The display name in the class's first record; empty when it has none.
ZELOBJECTSDB_EXPORT QString FindBarcodeName(const TZWDeShapeClass* shapeClass);
// The category in the class's last record.
ZELOBJECTSDB_EXPORT TzelBarcodeCategory GetBarcodeCategory(const TZWDeShapeClass* shapeClass);
// The translated help text in the class's last record.
ZELOBJECTSDB_EXPORT QString GetBarcodeHelpText(const TZWDeShapeClass* shapeClass);

// The name of a category, to be translated with Tr.
ZELOBJECTSDB_EXPORT const char* DisplayTextForBarcodeCategory(TzelBarcodeCategory category);
// The key of a category's help text, to be translated with Tr.
ZELOBJECTSDB_EXPORT const char* GetCategoryHelpText(TzelBarcodeCategory category);

ZELOBJECTSDB_EXPORT int CountInCategory(TzelBarcodeCategory category);
// The display name at that place of the category; empty for an index outside it.
ZELOBJECTSDB_EXPORT QString GetBarcodeNameByIndex(TzelBarcodeCategory category, int index);
// The index of the class in the category; -1 for a class outside it.
ZELOBJECTSDB_EXPORT int GetBarcodeIndexInCategory(TzelBarcodeCategory category,
                                                  const TZWDeShapeClass* shapeClass);

}  // namespace TzelRegisterBarcode
}  // namespace orv
