#include "drawing/pictures/formats/svg_file.h"

#include <zlib.h>

#include <QBuffer>
#include <QFileInfo>
#include <QImageReader>
#include <QPainter>
#include <QRegularExpression>
#include <QSet>
#include <QSvgRenderer>
#include <QXmlStreamReader>
#include <system_error>

#include "base/foreign_file.h"
#include "common/files/host_path.h"
#include "drawing/pictures/formats/decoding_work.h"
#include "drawing/pictures/formats/svg_work.h"
#include "drawing/pictures/formats/vector_graphic.h"

namespace orv {
namespace {

constexpr qsizetype kLongestText = 64 << 20;
constexpr int kMostElements = 1'000'000;  // for which Qt needs up to 1 GB
constexpr int64_t kMostImageDots = 64'000'000;
constexpr int64_t kMostImageBytes = 4 * kMostImageDots;
constexpr int64_t kLeastImageBytes = 1 << 14;  // opening a small image takes time too
constexpr int kDeepestImage = 5;               // a drawing can name itself

QByteArray Unpacked(const QByteArray& file) {
  if (!file.startsWith("\x1F\x8B")) return file;
  constexpr int kGzip = 16 + MAX_WBITS;
  constexpr qsizetype kStep = 1 << 20;
  z_stream stream{};
  stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(file.constData()));
  stream.avail_in = static_cast<uInt>(file.size());
  QByteArray text;
  int result = inflateInit2(&stream, kGzip);
  while (result == Z_OK && text.size() <= kLongestText) {
    const qsizetype size = text.size();
    text.resize(size + kStep);
    stream.next_out = reinterpret_cast<Bytef*>(text.data() + size);
    stream.avail_out = kStep;
    result = inflate(&stream, Z_NO_FLUSH);
    text.chop(stream.avail_out);
  }
  inflateEnd(&stream);
  if (text.size() > kLongestText) ThrowDrawingTooComplex();
  if (result != Z_STREAM_END) ThrowDamagedDrawing();
  return text;
}

// Returns the name of an element without the prefix of its namespace.
QStringView PlainName(const QXmlStreamReader& xml) {
  const QStringView name = xml.qualifiedName();
  return name.sliced(name.lastIndexOf(u':') + 1);
}

// Collects the prefixes of a drawing's names. Drawings copied from web pages use some without
// declaring them, which Qt's renderer accepts and librsvg does not.
class TPrefixes {
 public:
  void Add(QStringView name) {
    const qsizetype colon = name.indexOf(u':');
    if (colon < 0) return;
    if (name.startsWith(u"xmlns:"))
      FDeclared.insert(name.sliced(colon + 1).toString());
    else
      FUsed.insert(name.first(colon).toString());
  }

  // Declares the prefixes in the text's root element.
  void Declare(QByteArray& text, const QString& root) const {
    QString declarations;
    for (const QString& prefix : FUsed - FDeclared) {
      if (prefix == u"xml") continue;
      const QString space =
          prefix == u"xlink" ? QStringLiteral("http://www.w3.org/1999/xlink") : "urn:" + prefix;
      declarations += QStringLiteral(" xmlns:%1='%2'").arg(prefix, space);
    }
    const qsizetype start = text.indexOf(('<' + root).toUtf8());
    if (start >= 0 && !declarations.isEmpty())
      text.insert(start + 1 + root.size(), declarations.toUtf8());
  }

 private:
  QSet<QString> FUsed;
  QSet<QString> FDeclared;
};

bool IsEffect(QStringView element) {
  constexpr std::array kEffects{u"clipPath", u"mask", u"pattern", u"marker", u"filter"};
  return std::ranges::find(kEffects, element) != kEffects.end();
}

// Lets Qt's renderer read the text of a drawing, and estimates how long it paints.
void Load(TSvgFile& svg) {
  svg.Renderer = std::make_shared<QSvgRenderer>();
  if (!svg.Renderer->load(svg.Text)) ThrowDamagedDrawing();
  svg.Size = svg.Renderer->defaultSize();
  if (svg.Size.isEmpty()) svg.Size = svg.Renderer->viewBoxF().size();
  if (svg.Size.isEmpty()) return;
  svg.PaintingTime = EstimatePainting(svg.Size, [&](QPainter& painter) {
    svg.Renderer->render(&painter, {{}, svg.Size});
  });
  svg.HasEffects = svg.HasEffects || svg.PaintingTime.NeedsOtherRenderer;
}

// Checks a drawing, and counts its work together with that of the drawings in its images.
class TSvgReader {
 public:
  TSvgFile Read(const QByteArray& file) {
    TSvgFile svg{.Text = Unpacked(file)};
    // A drawing may itself be longer, because it can contain images as text.
    if (FImageDepth > 0) Count(FTextBytes, svg.Text.size(), kLongestText);
    CheckElements(svg);
    Load(svg);
    return svg;
  }

 private:
  static void Count(int64_t& sum, int64_t more, int64_t most) {
    if ((sum += more) > most) ThrowDrawingTooComplex();
  }

  void CheckElements(TSvgFile& svg) {
    QXmlStreamReader xml(svg.Text);
    xml.setNamespaceProcessing(false);  // as Qt's renderer does, see TPrefixes
    TPrefixes prefixes;
    QString root;
    TSvgWork work;
    // Like Qt's renderer, ignores everything behind the root element.
    for (int depth = 0; !xml.atEnd();) {
      const QXmlStreamReader::TokenType token = xml.readNext();
      if (token == QXmlStreamReader::EndElement) {
        work.Close();
        if (--depth > 0) continue;
        Count(FWork, work.Count() + work.CountHidden(kMostElements), kMostElements);
        return prefixes.Declare(svg.Text, root);
      }
      if (token == QXmlStreamReader::DTD) CheckEntities(xml, svg.Text);
      if (token == QXmlStreamReader::ProcessingInstruction)
        CheckStyleSheet(xml.processingInstructionData().toString());
      if (token == QXmlStreamReader::Characters) work.AddText(xml.text());
      if (token != QXmlStreamReader::StartElement) continue;
      const QXmlStreamAttributes attributes = xml.attributes();
      const QStringView name = PlainName(xml);
      work.Open(name, attributes);
      if (work.Count() > kMostElements) ThrowDrawingTooComplex();
      prefixes.Add(xml.qualifiedName());
      for (const QXmlStreamAttribute& attribute : attributes) {
        // What an inner element declares is unknown outside of it.
        if (depth == 0 || !attribute.qualifiedName().startsWith(u"xmlns:"))
          prefixes.Add(attribute.qualifiedName());
      }
      if (++depth == 1) {
        root = xml.qualifiedName().toString();
        svg.FillsItsSize =
            attributes.value(QLatin1StringView("preserveAspectRatio")).startsWith(u"none");
      }
      svg.HasEffects = svg.HasEffects || IsEffect(name);
      if (name == u"image") CheckImage(attributes);
    }
    ThrowDamagedDrawing();
  }

  // Entities are short names for texts. Each mention of one takes the memory of its text.
  static void CheckEntities(const QXmlStreamReader& xml, const QByteArray& text) {
    qsizetype longest = 0;
    for (const QXmlStreamEntityDeclaration& entity : xml.entityDeclarations()) {
      const bool hasOthers = entity.value().contains(u'&');
      longest = std::max(longest, hasOthers ? xml.entityExpansionLimit() : entity.value().size());
    }
    if (text.count('&') * longest > kLongestText) ThrowDrawingTooComplex();
  }

  void CheckStyleSheet(const QString& instruction) {
    static const QRegularExpression kAddress(R"re(href="(.+?)")re");
    CheckFile(kAddress.match(instruction).captured(1));
  }

  void CheckImage(const QXmlStreamAttributes& attributes) {
    const QString address = attributes.value(QLatin1StringView("xlink:href")).trimmed().toString();
    constexpr QStringView kEncoding = u"base64,";
    const qsizetype data = address.lastIndexOf(kEncoding);
    if (data >= 0)
      CheckContent(QByteArray::fromBase64(address.sliced(data + kEncoding.size()).toLatin1()));
    CheckFile(address);
  }

  // Checks a file that the drawing refers to. A missing file is no error: nothing is drawn for it.
  void CheckFile(const QString& name) {
    const QFileInfo file(name);
    if (!file.exists() || file.isDir() || !file.isReadable()) return;
    try {
      const std::string content = base::ReadForeignFile(HostPath(name));
      // A file of the system has no size, and yet gigabytes to read.
      if (content.empty()) ThrowDamagedDrawing();
      CheckContent(QByteArray::fromStdString(content));
    } catch (const std::system_error&) {
      ThrowDamagedDrawing();
    }
  }

  void CheckContent(const QByteArray& image) {
    Count(FImageBytes, std::max<int64_t>(image.size(), kLeastImageBytes), kMostImageBytes);
    if (IsSvg(image)) {
      if (++FImageDepth > kDeepestImage) ThrowDrawingTooComplex();
      const TSvgFile drawing = Read(image);
      --FImageDepth;
      return CheckImageDrawing(drawing);
    }
    Count(FDecodingWork, DecodingWork(image), kMostDecodingWork);
    QBuffer buffer;
    buffer.setData(image);
    const QSize size = QImageReader(&buffer).size();
    if (!size.isValid()) return;
    Count(FImageDots, int64_t{size.width()} * size.height(), kMostImageDots);
  }

  // Qt's renderer paints a drawing in an image when it reads the drawing around it.
  void CheckImageDrawing(const TSvgFile& drawing) {
    const QSize size = drawing.Renderer->defaultSize();
    Count(FImageDots, int64_t{size.width()} * size.height(), kMostImageDots);
    FImageSeconds += drawing.PaintingTime.SecondsFor(size);
    if (FImageSeconds > TPaintingTime::kMostSeconds) ThrowDrawingTooComplex();
  }

  int FImageDepth = 0;
  int64_t FTextBytes = 0;
  int64_t FWork = 0;
  int64_t FImageBytes = 0;
  int64_t FImageDots = 0;
  int64_t FDecodingWork = 0;
  double FImageSeconds = 0;
};

}  // namespace

void TSvgFile::CheckPaintingTime(QSizeF dots) const {
  if (PaintingTime.SecondsFor(dots) > PaintingTime.kMostSeconds) ThrowDrawingTooComplex();
}

bool IsSvg(const QByteArray& file) {
  QBuffer buffer;
  buffer.setData(file);
  buffer.open(QIODevice::ReadOnly);
  return QImageReader::imageFormat(&buffer).startsWith("svg");
}

TSvgFile OpenSvg(const QByteArray& file) {
  return TSvgReader().Read(file);
}

}  // namespace orv
