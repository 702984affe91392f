// The export's job elements as the bytes of each kind of output. The outputs mix encodings, and
// printers and stored programs rely on just that mixture.
#pragma once

#include "export/quillan_export.h"
#include "packages/framework/printing/driver_stream.h"

namespace orv {

class TProgramBytes {
 public:
  // Both arguments must outlive this object.
  TProgramBytes(const TQuillanExport& elements, const TzelPrintQty& qty)
      : FExport(elements), FQty(qty) {}

  // Returns whether the last element is the replace template. Only ReplaceTemplate() returns this
  // element; all other outputs omit it.
  bool HasReplaceTemplate() const { return FQty.GenerateReplaceTemplate && FExport.Count() > 1; }

  // The elements for the spooler, in UTF-8, or with `isAnsi` for a printer that does not read that.
  std::vector<TzelQuillanDriverStream::TItem> StreamItems(bool isAnsi);
  QByteArray ProgramFile();
  // The label file for a memory card. There must be an element.
  QByteArray CardFile();
  // The program for a database field. There must be an element.
  QByteArray DatabaseValue(bool withFonts, bool withPictures);
  // The replace template, which is the last element. There must be one.
  QByteArray ReplaceTemplate();

  // Returns whether a character was missing in an encoding, so that "?" was written instead.
  bool HasLostCharacters() const { return FHasLostCharacters; }

 private:
  // Appends the text. The byte-order mark is written only into an empty stream.
  void DoEncoding(TzelFileEncoding encoding, const QString& text, QByteArray& stream,
                  bool writePreamble = false);
  int ProgramCount() const { return FExport.Count() - (HasReplaceTemplate() ? 1 : 0); }
  // Returns the commands that erase the printer's cached pictures, and those that erase all its
  // files.
  QByteArray Erase(int index, TzelFileEncoding encodingOfAll);

  const TQuillanExport& FExport;
  const TzelPrintQty& FQty;
  bool FHasLostCharacters = false;
};

}  // namespace orv
