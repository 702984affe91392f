// The symbologies that the user can choose from, sorted by their display names in any letter case.
// Plug-ins may add their own. For the user interface's thread only.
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

// Makes the class known to the shape registry too. A name that is taken is ignored. Always true.
ZELOBJECTSDB_EXPORT bool RegisterBarcode(TzelBarcodeCategory category,
                                         const TZWDeShapeClass* shapeClass,
                                         const QString& displayName, TzelBarcodeType type,
                                         const QString& helpText);
// Removes the class's first record. The shape registry forgets a class that it got from here.
ZELOBJECTSDB_EXPORT void UnRegisterBarcode(const TZWDeShapeClass* shapeClass);
// For the class's last record. False without one.
ZELOBJECTSDB_EXPORT bool RegisterBarcodeHelpText(const TZWDeShapeClass* shapeClass,
                                                 const QString& helpText);
ZELOBJECTSDB_EXPORT void ClearBarcodeList();

// Valid until the list changes.
ZELOBJECTSDB_EXPORT std::span<const TRegisterBarcodeInfosRec> GetEnumerator();

// Null for none. The name has to be in exactly these letters.
ZELOBJECTSDB_EXPORT const TZWDeShapeClass* FindBarcodeClass(const QString& displayName);
ZELOBJECTSDB_EXPORT const TZWDeShapeClass* FindBarcodeClass(TzelBarcodeType type);
// That of the class's first record, empty without one.
ZELOBJECTSDB_EXPORT QString FindBarcodeName(const TZWDeShapeClass* shapeClass);
// Both from the class's last record. The help text is translated.
ZELOBJECTSDB_EXPORT TzelBarcodeCategory GetBarcodeCategory(const TZWDeShapeClass* shapeClass);
ZELOBJECTSDB_EXPORT QString GetBarcodeHelpText(const TZWDeShapeClass* shapeClass);

// Both are keys, for Tr.
ZELOBJECTSDB_EXPORT const char* DisplayTextForBarcodeCategory(TzelBarcodeCategory category);
ZELOBJECTSDB_EXPORT const char* GetCategoryHelpText(TzelBarcodeCategory category);

ZELOBJECTSDB_EXPORT int CountInCategory(TzelBarcodeCategory category);
// Empty for an index outside the category.
ZELOBJECTSDB_EXPORT QString GetBarcodeNameByIndex(TzelBarcodeCategory category, int index);
// -1 for a class outside the category.
ZELOBJECTSDB_EXPORT int GetBarcodeIndexInCategory(TzelBarcodeCategory category,
                                                  const TZWDeShapeClass* shapeClass);

}  // namespace TzelRegisterBarcode
}  // namespace orv
