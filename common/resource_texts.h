// Texts that are used in several packages. They are the keys for gettext, and may contain formats
// for QString::asprintf.
#pragma once

namespace orv {

inline constexpr char rsDebugExceptionMsg[] = "Exception in %s. %s";
inline constexpr char rsEReleaseOfUnusedTicket[] = "Release of unused thread ticket";
inline constexpr char rsPropertyOutOfRange[] = "Property out of range in class %s";

// The file types of every picture dialog: description and patterns in turn, with "|" between them.
inline constexpr char rsPictureDialogFilter[] =
    "All graphics "
    "(*.svg;*.dxf;*.dwg;*.hpgl2;*.hpgl;*.plt;*.pcl;*.png;*.tif;*.tiff;*.gif;*.bmp;*.jpg;"
    "*.jpeg;*.img;*.emf;*.wmf;*.pcx;*.gif)"
    "|*.svg;*.dxf;*.dwg;*.hpgl2;*.hpgl;*.plt;*.pcl;*.png;*.tif;*.tiff;*.gif;*.bmp;*.jpg;"
    "*.jpeg;*.img;*.emf;*.wmf;*.pcx;*.gif"
    "|Scalable Vector graphics (*.svg)|*.svg"
    "|PCX Image (*.pcx)|*.pcx"
    "|GIF Image (*.gif)|*.gif"
    "|Portable Network Graphics (*.png)|*.png"
    "|JPEG Image File (*.jpg)|*.jpg"
    "|JPEG Image File (*.jpeg)|*.jpeg"
    "|Bitmaps (*.bmp)|*.bmp"
    "|TIFF Images (*.tif)|*.tif"
    "|TIFF Images (*.tiff)|*.tiff"
    "|Icons (*.ico)|*.ico"
    "|AutoCAD DXF (*.dxf)|*.dxf"
    "|AutoCAD DWG (*.dwg)|*.dwg"
    "|HPGL/2 image (*.hpgl2)|*.hpgl2"
    "|HPGL/2 image (*.hpgl)|*.hpgl"
    "|HPGL/2 image (*.plt)|*.plt"
    "|HPGL/2 image (*.pcl)|*.pcl"
    "|orv printer graphics (*.img)|*.img"
    "|Enhanced Metafiles (*.emf)|*.emf"
    "|Metafiles (*.wmf)|*.wmf";

}  // namespace orv
