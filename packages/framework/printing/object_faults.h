// What is wrong with the objects of a label, as they stand on it for one record after the other.
#pragma once

#include <map>
#include <unordered_set>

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

class TObjectFaults {
 public:
  // `overTheEdge`: those that are meant to be.
  TObjectFaults(TzelObjectsDB& label, const TShapeSet& overTheEdge, TPrintFaults& faults)
      : FLabel(label), FOverTheEdge(overTheEdge), FFaults(faults) {}

  // An object and, in packs, its members. 0 stands for no record.
  void LookAt(TZWDeShapeBase& shape, int record);
  // What only shows when all records are known. Throws ECancelled when the user stops waiting for
  // the files of the pictures.
  void Finish();

 private:
  struct TNumber {
    TzelBarcode* Barcode;
    QString Digits;
    int Record;
  };
  struct TFileUse {
    const TzelPicture* Picture;
    int Record;
  };

  void LookAtPlace(const TZWDeShapeBase& shape);
  void NoteNumber(TzelBarcode& barcode);
  // The label does not load the picture for each record.
  void NoteFile(const TzelPicture& picture);
  void FindMissingFiles();
  void FindShortenedNumbers();

  TzelObjectsDB& FLabel;
  const TShapeSet& FOverTheEdge;
  TPrintFaults& FFaults;
  int FRecord = 0;
  // What was found of each object with that text. Later records may show the same.
  std::map<std::pair<const TZWDeShapeBase*, QString>, std::vector<std::pair<QString, QString>>>
      FKnown;
  std::map<QString, std::vector<TFileUse>> FFiles;  // by the path
  std::vector<TNumber> FShortened;
};

}  // namespace orv
