#include "plugins/tools/label_import/commands/picture_command.h"

#include <QDir>

#include "common/text/translate.h"
#include "common/threads/waiter.h"
#include "drawing/pictures/formats/img_graphic.h"
#include "drawing/pictures/formats/picture_formats.h"
#include "drawing/pictures/picture_storage.h"
#include "model/objects/boxes/picture.h"
#include "plugins/tools/label_import/commands/barcode_options.h"
#include "plugins/tools/label_import/commands/placement.h"

namespace orv {
namespace {

constexpr QStringView kImagesFolder = u"images";

// Finds a file by its path, ignoring the letter case. Returns an empty text if it does not exist.
// Only entries that a folder lists are accepted, so ".." cannot lead out of the folder.
QString FindBelow(QString folder, QString path) {
  for (const QString& name : path.replace(u'\\', u'/').split(u'/')) {
    const QStringList entries = QDir(folder).entryList(QDir::AllEntries | QDir::NoDotAndDotDot);
    qsizetype index = entries.indexOf(name);
    for (qsizetype i = 0; index < 0 && i < entries.size(); ++i)
      if (entries[i].compare(name, Qt::CaseInsensitive) == 0) index = i;
    if (index < 0) return {};
    folder += u'/' + entries[index];
  }
  return folder;
}

struct TPictureFile {
  QString Type;
  QByteArray Data;
};

// Reads the picture file with the first of the `types` that exists. If there is none, the result
// has an empty type.
TPictureFile ReadPictureFile(const QString& parentFolder, const QStringList& types,
                             const QString& name) {
  for (const QString& type : types) {
    const QString path =
        FindBelow(parentFolder, kImagesFolder.toString() + (u'/' + name + u'.' + type));
    QFile file(path);
    if (QFileInfo(path).isFile() && file.open(QFile::ReadOnly))
      return {type, file.read(file.size())};
  }
  return {};
}

std::unique_ptr<TGraphic> GraphicOf(const QString& type, const QByteArray& data) {
  if (type.compare(u"ASC", Qt::CaseInsensitive) != 0)
    return TZWDeUtils::LoadFromStream(QStringLiteral("picture.") + type, data);
  auto graphic = std::make_unique<TIMGGraphic>();
  graphic->ASCIIMode = true;
  graphic->Load(data);
  return graphic;
}

// Makes the white parts of a picture transparent, because a printer only adds black dots and never
// prints white ones over others.
std::unique_ptr<TGraphic> WithoutWhite(std::unique_ptr<TGraphic> graphic) {
  constexpr int64_t kMostDots = 64'000'000;  // larger than any picture for a printer
  const auto* const raster = dynamic_cast<const TRasterGraphic*>(graphic.get());
  if (!raster || raster->Image().hasAlphaChannel()) return graphic;
  if (int64_t{raster->Size().width()} * raster->Size().height() > kMostDots)
    throw EInvalidGraphic(Tr("The picture is too large"));
  // Bitmaps with few colours would lose their transparency when the label is saved and opened
  // again.
  auto bitmap =
      std::make_unique<TRasterGraphic>(raster->Image().convertToFormat(QImage::Format_RGB32));
  bitmap->SetTransparent(true);
  return bitmap;
}

}  // namespace

TPictures::TPictures(TConversion& conversion, const QString& programFolder, double dotsPerInch)
    : FConversion(conversion),
      FParentFolder(QDir::cleanPath(programFolder + QLatin1String("/.."))),
      FDotsPerInch(dotsPerInch),
      FTypes{QStringLiteral("img"), QStringLiteral("asc")} {
  for (const TPictureFormat& format : GetListOfRegisteredPictureFileFormats())
    FTypes += format.Extension;
  FTypes.removeDuplicates();
}

void TPictures::TakeDownload(const QString& type, const QString& name, const QByteArray& data) {
  if (FTypes.contains(type, Qt::CaseInsensitive))
    Read(type, name, data);
  else if (type != u"FNT")
    FConversion.Log.AddError(N_("Unsupported binary type: %s, %s"), type, name);
}

TzelPicture& TPictures::Read(const QString& type, const QString& name, const QByteArray& data) {
  auto& picture =
      FConversion.Add<TzelPicture>(TzelLayoutObject::zelImage, *FConversion.Label.GetActiveLayer());
  picture.Picture().SetPicturePath(name);
  FImageList[name.toLower()] = &picture;
  try {
    picture.Picture().Picture().SetGraphic(WithoutWhite(GraphicOf(type, data)));
    picture.Picture().UpdatePictureRatio();
    SetSize(picture);
  } catch (const std::exception& error) {
    FConversion.Log.AddError(error);
  }
  return picture;
}

void TPictures::SetSize(TzelPicture& picture) const {
  const auto millimetres = [&](int dots) { return static_cast<float>(dots / FDotsPerInch * 25.4); };
  picture.SetMMBounds(0, 0, millimetres(picture.Picture().Width()),
                      millimetres(picture.Picture().Height()));
}

TzelPicture* TPictures::Find(const QString& name) {
  if (TzelPicture* const known = FImageList.value(name.toLower())) return known;
  const auto read = std::bind_front(ReadPictureFile, FParentFolder, FTypes, name);
  const TPictureFile file = AwaitWorker(kReadingFile, read).get();
  if (!file.Type.isEmpty()) return &Read(file.Type, name, file.Data);
  FConversion.Log.AddError(N_("Graphic file '%s' not found in %s"), name,
                           QDir(FParentFolder).filePath(kImagesFolder.toString()) + u'/');
  return nullptr;
}

void TPictures::Put(TzelPicture& picture, const TObjectHead& head, bool isInvisible) {
  const auto aside = std::ranges::find_if(
      FPutAside, [&](const ShapePtr& shape) { return shape.get() == &picture; });
  if (aside != FPutAside.end()) {
    head.Layer->Add(std::move(*aside));
    FPutAside.erase(aside);
  }
  if (FConversion.IsColorPrinter()) {
    // The picture was inserted into the layer that was active during its download. Now its correct
    // layer is known. The program contains separate pictures for black and red, so the colours need
    // not be split.
    if (picture.GetLayer() != head.Layer) head.Layer->Add(picture.GetOwner()->Extract(picture));
    picture.GetColorManagementProperties().SetSplitColor(clNone);
  }
  FConversion.GiveName(picture, head.Name);
  picture.SetInvisible(isInvisible);
  TurnAndPlace(picture, picture.GetMMBounds().TopLeft(), head);
}

void TPictures::Place(TCommandLine& line) {
  constexpr QStringView kGoodBad = u"GOODBAD";
  const TObjectHead head = FConversion.ReadHead(line);
  const QStringList options = line.FieldsUpToSemicolon();
  const TObjectData data = AnalyseTextData(FConversion, line, head);
  FConversion.Label.SetActiveLayer(head.Layer);
  TzelPicture* const picture = Find(data.Text);
  if (!picture) return;

  Put(*picture, head, data.Invisible);
  if (data.Source)
    FLinks.emplace_back(picture, data.Source);
  else if (!head.Name.isEmpty())
    FPlaced[head.Name] = {picture, head};
  for (const QString& option : options) {
    if (option.startsWith(u'm'))
      FConversion.Log.AddWarning(N_("Magnification parameter not supported"));
    if (option.startsWith(kGoodBad)) {
      SetUpVerifier(FConversion, line, *picture, TzelVerifierMode::bcvGOODBAD,
                    option.sliced(kGoodBad.size()));
    }
  }
}

bool TPictures::Replace(TCommandLine line) {
  const auto placed = FPlaced.find(LabelNameOf(line.NextField().trimmed()));
  if (placed == FPlaced.end()) return false;
  TzelPicture* const next = Find(line.RestOfLine());
  TzelPicture* const previous = placed->Picture;
  if (!next || next == previous) return true;
  // The same picture may already have been replaced by another field.
  if (TZWDeContainer* const owner = previous->GetOwner())
    FPutAside.push_back(owner->Extract(*previous));
  placed->Picture = next;
  Put(*next, placed->Head, previous->GetInvisible());
  return true;
}

// Links the pictures to their sources. A linked picture opens the file that its source names, so
// the name must not be a path.
void TPictures::LinkToSources() {
  for (const auto& [picture, source] : FLinks) {
    const QString name = source->GetText();
    const bool isPath =
        std::ranges::any_of(QStringView(u"/\\%"), [&](QChar c) { return name.contains(c); });
    if (!isPath) picture->DataLink().SetVariable(source);
  }
}

}  // namespace orv
