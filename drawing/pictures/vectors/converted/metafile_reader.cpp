#include "drawing/pictures/vectors/converted/metafile_reader.h"

#include <QRegularExpression>
#include <QtEndian>
#include <pugixml.hpp>
#include <sstream>

#include "common/files/text_encoding.h"
#include "drawing/pictures/formats/svg_graphic.h"
#include "drawing/pictures/vectors/converted/converter.h"

namespace orv {
namespace {

using namespace std::string_view_literals;

bool IsEmf(const QByteArray& file) {
  constexpr qsizetype kSignatureAt = 40;
  return file.mid(kSignatureAt, 4) == " EMF";
}

// Returns whether the file is a WMF: with a header that states its position, or without one, in the
// form for memory or disk.
bool IsWmf(const QByteArray& file) {
  const QByteArray start = file.left(4).toHex();
  return start == "d7cdc69a" || start == "01000900" || start == "02000900";
}

// A metafile starts with the white brush, but emf2svg-conv with a black one.
QByteArray WithWhiteBrushSelected(QByteArray emf) {
  constexpr qsizetype kHeaderSizeAt = 4;
  constexpr qsizetype kSmallestHeader = 88;
  // The bytes are the record's type, its length and the number of the white brush.
  const QByteArray selectWhiteBrush = QByteArray::fromHex("25000000 0c000000 00000080");
  const qsizetype header = qFromLittleEndian<quint32>(emf.constData() + kHeaderSizeAt);
  if (header < kSmallestHeader || header > emf.size()) ThrowDamagedDrawing();
  return emf.insert(header, selectWhiteBrush);
}

// wmf2svg copies texts without escaping them, and a "<" would make the whole drawing invalid.
QString WithTextsEscaped(const QString& svg) {
  QStringList pieces = svg.split("</text>");
  for (QString& piece : pieces) {
    const qsizetype tag = piece.indexOf("<text ");
    if (tag < 0) continue;
    const qsizetype content = piece.indexOf(u'>', tag) + 1;
    piece = piece.first(content) + piece.sliced(content).toHtmlEscaped();
  }
  return pieces.join("</text>");
}

QString ConvertToSvg(const QByteArray& file) {
  static const TConverter kEmf{.Program = "emf2svg-conv",
                               .Arguments = {"-i", "in.emf", "-o", "out.svg"},
                               .InputName = "in.emf",
                               .OutputName = "out.svg",
                               .Prepare = WithWhiteBrushSelected};
  static const TConverter kWmf{
      "wmf2svg", {"--inline", "-o", "out.svg", "in.wmf"}, "in.wmf", "out.svg"};
  if (IsEmf(file)) return QString::fromUtf8(Convert(kEmf, file));
  if (!IsWmf(file)) ThrowDamagedDrawing();
  return WithTextsEscaped(DecodeText(Convert(kWmf, file), {TTextEncoding::TKind::Ansi}));
}

bool IsInlineImage(std::string_view address) {
  // Qt first tries the address as a path. Without a dot, that path cannot lead to another
  // directory.
  return address.starts_with("data:image/") && address.find('.') == std::string_view::npos;
}

bool IsHarmless(pugi::xml_node element) {
  constexpr std::array kDrawing{"circle"sv,  "ellipse"sv,  "g"sv,    "image"sv, "line"sv, "path"sv,
                                "polygon"sv, "polyline"sv, "rect"sv, "text"sv,  "tspan"sv};
  if (std::ranges::find(kDrawing, element.name()) == kDrawing.end()) return false;
  return std::ranges::all_of(element.attributes(), [](pugi::xml_attribute attribute) {
    return !std::string_view(attribute.name()).ends_with("href") ||
           IsInlineImage(attribute.value());
  });
}

// Removes everything but plain drawing elements. The converters copy texts and font names without
// escaping them, so a metafile can insert any markup into the SVG. The remaining elements can
// neither refer to a file nor repeat themselves.
void KeepOnlyDrawing(pugi::xml_node parent, int depth) {
  constexpr int kDeepest = 200;
  if (depth > kDeepest) ThrowDrawingTooComplex();
  for (pugi::xml_node child = parent.first_child(), next; child; child = next) {
    next = child.next_sibling();
    if (child.type() != pugi::node_element) continue;
    if (IsHarmless(child))
      KeepOnlyDrawing(child, depth + 1);
    else
      parent.remove_child(child);
  }
}

}  // namespace

TVectorImage ReadMetafile(const QByteArray& file) {
  // XML allows none of these control characters, so Qt would refuse the whole drawing.
  static const QRegularExpression kControl(R"([\x00-\x08\x0B\x0C\x0E-\x1F])");
  const QByteArray converted = ConvertToSvg(file).remove(kControl).toUtf8();
  pugi::xml_document document;
  if (!document.load_buffer(converted.constData(), converted.size())) ThrowDamagedDrawing();
  const pugi::xml_node svg = document.child("svg");
  KeepOnlyDrawing(svg, 0);
  std::ostringstream text;
  svg.print(text, "", pugi::format_raw);
  return ReadSvg(QByteArray::fromStdString(text.str()));
}

}  // namespace orv
