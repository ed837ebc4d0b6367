package com.kelvano.app;

import android.graphics.Bitmap;
import android.graphics.ImageDecoder;
import android.os.Build;
import androidx.annotation.RequiresApi;
import java.io.DataInputStream;
import java.io.File;
import java.io.FileInputStream;
import java.io.FileOutputStream;
import java.io.IOException;
import java.io.OutputStream;
import java.nio.charset.StandardCharsets;

/** Photos that the client can read: many phones keep theirs as HEIC, which no browser shows. */
class WebPhoto {

    /** The client makes photos this small itself; a whole one may not fit into the phone's memory. */
    private static final int LONGEST = 1600;

    private static final int QUALITY = 90;

    /** Turns a photo that no browser reads into a JPEG, where this version of Android can. */
    static void make(File photo) throws IOException {
        if (Build.VERSION.SDK_INT < 28 || !isHeic(photo)) return;
        File jpeg = new File(photo.getPath() + ".jpeg");
        try {
            Bitmap picture = decode(photo);
            try (OutputStream out = new FileOutputStream(jpeg)) {
                if (!picture.compress(Bitmap.CompressFormat.JPEG, QUALITY, out)) throw new IOException("no JPEG");
            } finally {
                picture.recycle();
            }
            if (!jpeg.renameTo(photo)) throw new IOException("no place for " + photo.getName());
        } finally {
            jpeg.delete();
        }
    }

    /** Upright, as the photo itself says. */
    @RequiresApi(28)
    private static Bitmap decode(File photo) throws IOException {
        return ImageDecoder.decodeBitmap(ImageDecoder.createSource(photo), (decoder, info, source) -> {
            int longest = Math.max(info.getSize().getWidth(), info.getSize().getHeight());
            decoder.setTargetSampleSize(Math.max(1, longest / LONGEST));
            // One that stands in the graphics memory can't be packed.
            decoder.setAllocator(ImageDecoder.ALLOCATOR_SOFTWARE);
        });
    }

    /** By its first bytes: galleries are not to be trusted with names and types. */
    static boolean isHeic(File photo) throws IOException {
        if (photo.length() < 12) return false;
        byte[] head = new byte[12];
        try (DataInputStream in = new DataInputStream(new FileInputStream(photo))) {
            in.readFully(head);
        }
        String kind = new String(head, 4, 8, StandardCharsets.US_ASCII);
        // AVIF is of the same family, and every web view of ours reads it.
        return kind.startsWith("ftyp") && !kind.startsWith("ftypavi");
    }
}
