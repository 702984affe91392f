#include "export/fonts/font_file.h"

#include <fontconfig/fontconfig.h>
#include <hb-subset.h>

#include <QFile>
#include <QFont>

#include "common/errors.h"
#include "common/text/translate.h"
#include "drawing/fonts/font_face.h"

namespace orv {
namespace {

template <auto kDestroy, typename T>
auto Own(T* object) {
  return std::unique_ptr<T, decltype(kDestroy)>(object, kDestroy);
}

struct TCharsetRange {
  int Charset;
  char32_t First;
  char32_t Last;
};

// The characters of each character set besides the codes 32 to 255, which are always included.
constexpr TCharsetRange kCharsetRanges[] = {
    {2, 0x0000, 0x14CF},   {2, 0x2000, 0x206F},   {2, 0x20A0, 0x20CF},   {2, 0x2100, 0xFFFF},
    {128, 0x3000, 0x303F}, {128, 0x4E00, 0x9FFF}, {136, 0x3000, 0x303F}, {136, 0x4E00, 0x9FFF},
    {163, 0x3000, 0x303F}, {163, 0x4E00, 0x9FFF}, {129, 0xAC00, 0xD7AF}, {161, 0x0370, 0x03FF},
    {177, 0x0590, 0x05FF}, {178, 0x0600, 0x06FF}, {178, 0x0750, 0x077F}, {204, 0x0400, 0x052F},
    {238, 0x0400, 0x052F}, {222, 0x0E00, 0x0E7F}};

auto Match(const QString& family, bool bold) {
  const auto wanted = Own<FcPatternDestroy>(FcPatternCreate());
  const QByteArray name = family.toUtf8();
  FcPatternAddString(wanted.get(), FC_FAMILY, reinterpret_cast<const FcChar8*>(name.constData()));
  FcPatternAddInteger(wanted.get(), FC_WEIGHT, bold ? FC_WEIGHT_BOLD : FC_WEIGHT_REGULAR);
  FcPatternAddInteger(wanted.get(), FC_SLANT, FC_SLANT_ROMAN);
  FcConfigSubstitute(nullptr, wanted.get(), FcMatchPattern);
  FcDefaultSubstitute(wanted.get());
  FcResult result = FcResultNoMatch;
  return Own<FcPatternDestroy>(FcFontMatch(nullptr, wanted.get(), &result));
}

// Returns a text of the font pattern, or an empty one.
QByteArray TextOf(const FcPattern* pattern, const char* key, int index = 0) {
  FcChar8* value = nullptr;
  FcPatternGetString(pattern, key, index, &value);
  return reinterpret_cast<const char*>(value);
}

// Returns whether the font belongs to the family. Fontconfig always finds a font, even if it has to
// take another family.
bool IsOfFamily(const FcPattern* pattern, const QString& family) {
  for (int i = 0;; ++i) {
    const QString name = QString::fromUtf8(TextOf(pattern, FC_FAMILY, i));
    if (name.isEmpty()) return false;
    if (name.compare(family, Qt::CaseInsensitive) == 0) return true;
  }
}

auto OpenFace(const QByteArray& file, unsigned index) {
  const auto blob = Own<hb_blob_destroy>(hb_blob_create(
      file.constData(), static_cast<unsigned>(file.size()), HB_MEMORY_MODE_READONLY, {}, {}));
  return Own<hb_face_destroy>(hb_face_create(blob.get(), index));
}

bool HasTrueTypeOutlines(hb_face_t* face) {
  const auto table =
      Own<hb_blob_destroy>(hb_face_reference_table(face, HB_TAG('g', 'l', 'y', 'f')));
  return hb_blob_get_length(table.get()) > 0;
}

}  // namespace

std::optional<TFontFile> TFontFile::Find(const QString& face, bool bold, int charset) {
  const QFont font = FontOf(face.startsWith(u'@') ? face.sliced(1) : face,
                            bold ? TFontStyles(TFontStyle::fsBold) : TFontStyles());
  // Qt adds the foundry's name when several fonts have the same family name.
  const QString family = font.family().section(" [", 0, 0);
  const auto match = Match(family, font.bold());
  if (!match || !IsOfFamily(match.get(), family)) return std::nullopt;
  QFile file(QFile::decodeName(TextOf(match.get(), FC_FILE)));
  if (!file.open(QIODevice::ReadOnly)) return std::nullopt;

  int index = 0;
  FcPatternGetInteger(match.get(), FC_INDEX, 0, &index);
  TFontFile found;
  found.FFile = file.readAll();
  found.FIndex = index & 0xFFFF;  // the upper bits select an instance of a variable font
  found.FCharset = charset;
  if (!HasTrueTypeOutlines(OpenFace(found.FFile, found.FIndex).get())) return std::nullopt;
  return found;
}

void TFontFile::Keep(const QString& text) {
  if (!IsTrueTypeCollection()) return;
  for (const char32_t code : text.toUcs4()) FKept.insert(code);
}

QByteArray TFontFile::Data() const {
  if (!IsTrueTypeCollection()) return FFile;
  const auto input = Own<hb_subset_input_destroy>(hb_subset_input_create_or_fail());
  if (!input) throw std::bad_alloc();
  hb_set_t* const codes = hb_subset_input_unicode_set(input.get());
  hb_set_add_range(codes, 32, 255);
  for (const TCharsetRange& range : kCharsetRanges) {
    if (range.Charset == FCharset) hb_set_add_range(codes, range.First, range.Last);
  }
  for (const char32_t code : FKept) hb_set_add(codes, code);

  const auto subset =
      Own<hb_face_destroy>(hb_subset_or_fail(OpenFace(FFile, FIndex).get(), input.get()));
  if (!subset) throw Ezel(Tr("A font could not be taken out of its collection"));
  const auto blob = Own<hb_blob_destroy>(hb_face_reference_blob(subset.get()));
  unsigned size = 0;
  const char* const data = hb_blob_get_data(blob.get(), &size);
  return {data, static_cast<qsizetype>(size)};
}

}  // namespace orv
