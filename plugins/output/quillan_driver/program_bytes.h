// The export's job elements as the bytes of each kind of output. The outputs mix encodings, and
// printers and stored programs rely on just that mixture.
#pragma once

#include "export/quillan_export.h"
#include "packages/framework/printing/driver_stream.h"

namespace orv {

class TProgramBytes {
 public:
  // Both must outlive it.
  TProgramBytes(const TQuillanExport& elements, const TzelPrintQty& qty)
      : FExport(elements), FQty(qty) {}

  // Then it is the last element, and no part of any other output.
  bool HasReplaceTemplate() const { return FQty.GenerateReplaceTemplate && FExport.Count() > 1; }

  // For a printer that reads UTF-8, or with `isAnsi` one that does not.
  std::vector<TzelQuillanDriverStream::TItem> StreamItems(bool isAnsi);
  QByteArray ProgramFile();
  // These three need an element.
  QByteArray CardFile();
  QByteArray DatabaseValue(bool withFonts, bool withPictures);
  QByteArray ReplaceTemplate();

  // Whether an encoding lacked a character, for which "?" was written.
  bool HasLostCharacters() const { return FHasLostCharacters; }

 private:
  // Appends the text. The byte-order mark is written only into an empty stream.
  void DoEncoding(TzelFileEncoding encoding, const QString& text, QByteArray& stream,
                  bool writePreamble = false);
  int ProgramCount() const { return FExport.Count() - (HasReplaceTemplate() ? 1 : 0); }
  // The commands that erase the printer's cached pictures, and those that erase all its files.
  QByteArray Erase(int index, TzelFileEncoding encodingOfAll);

  const TQuillanExport& FExport;
  const TzelPrintQty& FQty;
  bool FHasLostCharacters = false;
};

}  // namespace orv
