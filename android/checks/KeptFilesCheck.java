package com.kelvano.app;

import com.getcapacitor.JSObject;
import com.getcapacitor.PluginCall;
import com.sun.net.httpserver.HttpServer;
import java.io.File;
import java.io.OutputStream;
import java.net.InetAddress;
import java.net.InetSocketAddress;
import java.util.concurrent.CountDownLatch;
import java.util.concurrent.Executors;

/** Ends the page in the middle of a download, and prints what becomes of it and of the next one's. */
class KeptFilesCheck {

    public static void main(String[] args) throws Exception {
        File home = new File(args[0]);
        CountDownLatch begun = new CountDownLatch(1);
        CountDownLatch goOn = new CountDownLatch(1);
        HttpServer server = HttpServer.create(new InetSocketAddress(InetAddress.getLoopbackAddress(), 0), 0);
        server.setExecutor(Executors.newCachedThreadPool());
        server.createContext("/", exchange -> {
            boolean isFirst = begun.getCount() > 0;
            exchange.sendResponseHeaders(200, 200_000);
            try (OutputStream out = exchange.getResponseBody()) {
                out.write(new byte[100_000]);
                out.flush();
                begun.countDown();
                if (isFirst) goOn.await();
                out.write(new byte[100_000]);
            } catch (InterruptedException ended) {
                throw new IllegalStateException(ended);
            }
        });
        server.start();
        String url = "http://localhost:" + server.getAddress().getPort() + "/";

        KeptFiles first = client(home);
        PluginCall half = call(url);
        first.download(half);
        begun.await();
        first.end();
        KeptFiles second = client(home);
        PluginCall whole = call(url);
        second.download(whole);
        whole.await();
        goOn.countDown();
        half.await();
        System.out.println("first " + half.answer.replaceAll(":.*", "") + ", second " + whole.answer.replaceAll(".*/|}", ""));
        File[] files = new File(home, "cache/pdfs").listFiles();
        for (File file : files) System.out.println(file.getName() + " " + file.length());
        System.exit(0);
    }

    private static KeptFiles client(File home) {
        KeptFiles files = new KeptFiles();
        files.activity.home = home;
        files.load();
        return files;
    }

    private static PluginCall call(String url) {
        return new PluginCall(new JSObject().put("id", 1).put("url", url).put("name", "a.pdf"));
    }
}
