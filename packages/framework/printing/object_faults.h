// Finds problems with the objects of a label for each record.
#pragma once

#include <map>
#include <unordered_set>

#include "model/objects/barcodes/object/data_check.h"
#include "model/objects/sources/origins.h"
#include "packages/framework/printing/print_faults.h"

namespace orv {

class TField;
class TZWDeShapeBase;
class TzelBarcode;
class TzelObjectsDB;
class TzelPicture;

using TShapeSet = std::unordered_set<const TZWDeShapeBase*>;

// The objects that are drawn over the label's edge.
TShapeSet ObjectsOverTheEdge(TzelObjectsDB& label);

// Finds barcodes that extend beyond the label's edge only on paper, because directly driven
// printers write counters as long as their maximum.
void FindGrownBarcodes(TzelObjectsDB& label, TPrintFaults& faults);

class TObjectFaults {
 public:
  // `overTheEdge` contains the objects that extended beyond the label's edge before the print. They
  // do so on purpose if they also do it for each printed record.
  TObjectFaults(TzelObjectsDB& label, const TShapeSet& overTheEdge, TOrigins& origins,
                TPrintFaults& faults)
      : FLabel(label), FOverTheEdge(overTheEdge), FOrigins(origins), FFaults(faults) {}

  // Checks an object, and the members of a pack, for the current record of the label. `record` is 0
  // if there is none.
  void LookAt(TZWDeShapeBase& shape, int record);
  // Finds the faults that need all records. Throws ECancelled when the user stops waiting for the
  // files of the pictures.
  void Finish();

 private:
  struct TNumber {
    TzelBarcode* Barcode;
    TFilledNumber Number;
    int Record;
  };
  struct TCut {
    const TZWDeShapeBase* Shape;
    QString Text;
    int Record;
  };
  struct TFileUse {
    const TzelPicture* Picture;
    int Record;
  };

  // Returns whether the barcode is longer than the label.
  bool LookAtLength(TzelBarcode& barcode);
  void NotePlace(TZWDeShapeBase& shape);
  void NoteNumbers(TzelBarcode& barcode);
  // The object's text, or an empty text if it changes from print to print. The user would have to
  // accept the same fault again each time.
  QString LastingText(TZWDeShapeBase& shape);
  // Notes a file that the picture shows on a later label, for FindMissingFiles.
  void NoteFile(const TzelPicture& picture, const QString& path);
  void FindCutObjects();
  void FindMissingFiles();
  void FindShortenedNumbers();

  TzelObjectsDB& FLabel;
  const TShapeSet& FOverTheEdge;
  TOrigins& FOrigins;
  TPrintFaults& FFaults;
  int FRecord = 0;
  // The faults that were found for each object with a certain text. Later records may have the same
  // text.
  std::map<std::pair<const TZWDeShapeBase*, QString>, std::vector<std::pair<QString, QString>>>
      FKnown;
  std::vector<TCut> FCuts;
  TShapeSet FWithinTheEdge;  // the objects that fit the label for some record
  std::map<QString, std::vector<TFileUse>> FFiles;  // by the path
  std::vector<TNumber> FShortened;
};

}  // namespace orv
