#include "plugins/output/quillan_driver/program_bytes.h"

#include <QStringEncoder>

#include "base/text.h"

namespace orv {
namespace {

using enum TzelFileEncoding;

constexpr char kUtf8Mark[] = "\xEF\xBB\xBF";
constexpr char kUtf16Mark[] = "\xFF\xFE";

QByteArray ToAnsi(const QString& text) {
  const std::u16string_view units(reinterpret_cast<const char16_t*>(text.utf16()), text.size());
  return QByteArray::fromStdString(base::EncodeBytes(units));
}

QByteArray ToAscii(const QString& text) {
  QByteArray bytes = text.toLatin1();
  std::ranges::replace_if(
      bytes, [](unsigned char byte) { return byte > 0x7F; }, '?');
  return bytes;
}

}  // namespace

void TProgramBytes::DoEncoding(TzelFileEncoding encoding, const QString& text, QByteArray& stream,
                               bool writePreamble) {
  if (text.isEmpty()) return;
  const bool isMarked = writePreamble && stream.isEmpty();
  if (encoding == zelencdANSI || encoding == zelencdASCII) {
    const QByteArray bytes = encoding == zelencdANSI ? ToAnsi(text) : ToAscii(text);
    FHasLostCharacters |= bytes.count('?') > text.count(u'?');
    stream += bytes;
  } else if (encoding == zelencdDefault || encoding == zelencdUTF8) {
    if (isMarked) stream += kUtf8Mark;
    stream += text.toUtf8();
  } else {
    if (isMarked) stream += kUtf16Mark;
    stream += QByteArray(QStringEncoder(QStringEncoder::Utf16LE)(text));
  }
}

QByteArray TProgramBytes::Erase(int index, TzelFileEncoding encodingOfAll) {
  QByteArray bytes;
  DoEncoding(zelencdANSI, FExport.GetPictureCacheDelete(index), bytes);
  DoEncoding(encodingOfAll, FExport.GetImageDelete(index) + FExport.GetFontDelete(index), bytes);
  return bytes;
}

std::vector<TzelQuillanDriverStream::TItem> TProgramBytes::StreamItems(bool isAnsi) {
  std::vector<TzelQuillanDriverStream::TItem> items(ProgramCount());
  for (int index = 0; index < ProgramCount(); ++index) {
    items[index] = {.Erase = Erase(index, zelencdUTF8),
                    .Fonts = FExport.GetFontStream(index).Memory(),
                    .Images = FExport.GetImageStream(index).Memory(),
                    .WinfObject = FExport.GetWinfObject(index)};
    DoEncoding(isAnsi ? zelencdANSI : zelencdUTF8, FExport.GetQuillanText(index),
               items[index].Commands);
  }
  return items;
}

QByteArray TProgramBytes::ProgramFile() {
  QByteArray bytes;
  for (int index = 0; index < ProgramCount(); ++index) {
    bytes += Erase(index, zelencdANSI);
    bytes += FExport.GetFontStream(index).Memory();
    bytes += FExport.GetImageStream(index).Memory();
    DoEncoding(FQty.FileEncoding, FExport.GetQuillanText(index), bytes, /*writePreamble=*/true);
  }
  return bytes;
}

// Returns the program for a memory card. The fonts and pictures are separate files there, which the
// export has already written.
QByteArray TProgramBytes::CardFile() {
  QByteArray bytes = kUtf16Mark + Erase(0, zelencdUnicode);
  DoEncoding(zelencdUnicode, FExport.GetQuillanText(0), bytes);
  return bytes;
}

QByteArray TProgramBytes::DatabaseValue(bool withFonts, bool withPictures) {
  QByteArray bytes = Erase(0, zelencdANSI);
  if (withFonts) bytes += FExport.GetFontStream(0).Memory();
  if (withPictures) bytes += FExport.GetImageStream(0).Memory();
  DoEncoding(zelencdANSI, FExport.GetQuillanText(0), bytes);
  return bytes;
}

QByteArray TProgramBytes::ReplaceTemplate() {
  const int last = FExport.Count() - 1;
  QByteArray bytes;
  DoEncoding(FQty.FileEncoding,
             FExport.GetAdditionnalLayoutInfo(last) + FExport.GetQuillanText(last), bytes);
  return bytes;
}

}  // namespace orv
